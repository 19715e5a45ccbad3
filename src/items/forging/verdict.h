// The end of the forging show: a banner for the quality, and the smith with his remark.
#pragma once

#include "items/forging/quality.h"
#include "shell/toolkit/widget.h"

namespace brimhold::items {

class Verdict : public Widget {
public:
    // The smith says one of the remarks. `onTap` runs for a tap anywhere, once the player has had
    // time to look.
    Verdict(Game& game, Quality quality, TextId smith, std::span<const TextId> remarks,
            Action onTap);

private:
    void celebrate();
    void announce();
    void addSmith(Quality quality);
    void addSpeech(const std::string& remark, TextId speaker);
};

}  // namespace brimhold::items
