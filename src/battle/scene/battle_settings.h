// What sets one battle mode's scene apart from another's. The defaults are the stage battle's.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "combat/battle_scene.h"
#include "engine/geometry.h"
#include "engine/time/task.h"
#include "shell/routes/shared.h"

namespace brimhold::battle {

// Where the fighters of a party of four stand. Slot 1 is the front.
inline constexpr std::array<Point, 4> kHeroSlots{{{620, 350}, {740, 280}, {740, 420}, {840, 350}}};
inline constexpr std::array<Point, 4> kEnemySlots{{{370, 350}, {240, 280}, {240, 420}, {140, 350}}};
inline constexpr Point kPetSlot{840, 520};

enum class Outcome { Win, Loss };

// What becomes of the items that leap out of a dying monster.
enum class DropStyle {
    Collected,  // They land at its feet and fly off.
    Fanned,     // They spread out, and lie for a while or until they are tapped.
    Lying,      // They lie until they are tapped.
};

// How the box that describes a skill shows.
struct SkillInfoLayout {
    Millis time = 3000;    // How long it shows.
    float rise = 30;       // It springs up by this when it opens.
    float lift = 0;        // It comes to rest this far above its usual place.
    bool oneLine = false;  // A long, low box, for where there is no room for two lines.
};

struct BattleSettings {
    combat::BattleType battleType = combat::BattleType::Stage;
    // As the battle begins.
    combat::SideDelay playerDelay{240, 240};
    combat::SideDelay enemyDelay{150, 300};

    // Server art, without ".jpg". readRecord() may still choose the battlefield.
    std::string battlefield;
    std::string loadingBackground;
    std::optional<route::LoadingPick> loading;
    // Without the loading panel and its waits, open() comes as soon as the sides stand.
    bool loadingPanel = true;
    Millis openingDelay = 0;  // From the end of the loading panel to open().

    // Always on auto: the auto and x10 buttons stay hidden, and the skills take no taps.
    bool playsByItself = false;
    bool heroPanels = true;
    bool panelCoverTakesTaps = true;
    SkillInfoLayout infoBox;
    // The auto and x10 buttons come with open(), or else when the fight starts.
    bool earlyControls = true;
    float controlsLift = 0;  // Raises them, in pixels.
    // Offers the button that wins at once, in a build that shows it.
    bool testButton = false;
    DropStyle drops = DropStyle::Collected;
};

}  // namespace brimhold::battle
