// The first screen of a new player in an earlier design: three hero cards and the nickname.
#pragma once

#include "engine/widgets/text_field.h"
#include "legacy/screens/named_frames.h"
#include "shell/page.h"
#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct ChooseCharacter {
    static constexpr std::string_view kPage = "chooseCharacter";
    static constexpr PageKind kKind = PageKind::Other;
    static constexpr Surroundings kSurroundings{.topBar = false, .music = {}};
};

}  // namespace brimhold::route

namespace brimhold::legacy {

class HeroPickPage : public Page {
public:
    using Page::Page;

    void create() override;

private:
    void addCard(const Canvas& screen, int slot);
    void pick(int slot);
    void start();
    void registerName(const std::string& nickname);

    NamedFrames frames_{game_, "image/login/logoCharacterSheet.png"};
    std::vector<Handle<Image>> heroes_;
    Handle<TextField> nameField_;
};

}  // namespace brimhold::legacy
