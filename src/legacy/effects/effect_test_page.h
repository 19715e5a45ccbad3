// A developer's page for hit effects: its one button sends down a shower of meteors.
#pragma once

#include <string_view>

#include "combat/particles.h"
#include "shell/page.h"
#include "shell/routes/route.h"

namespace brimhold::route {

struct EffectTest {
    static constexpr std::string_view kPage = "effectTest";
    static constexpr PageKind kKind = PageKind::Other;
    static constexpr Surroundings kSurroundings{.topBar = false, .music = {}};
};

}  // namespace brimhold::route

namespace brimhold {
class FrameAnimation;
}

namespace brimhold::legacy {

class EffectTestPage : public Page {
public:
    using Page::Page;

    void create() override;

private:
    Handle<FrameAnimation> addFireball(Point at);
    void sendShower();
    void markTarget(Point target, Millis delay);
    void sendMeteor(Point target);
    void explode(const Handle<Image>& meteor);
    void showDamage(Point at);
    void throwSpark(Point at);

    combat::CombatArt art_{game_};
    Handle<combat::ParticleGroup> sparks_;
};

}  // namespace brimhold::legacy
