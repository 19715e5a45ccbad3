// The frame of every battle's result: the cover, the header, the music, the rewards and buttons.
// The origin of a frame is the middle of the screen.
#pragma once

#include <optional>
#include <vector>

#include "data/player/price.h"
#include "engine/time/scope.h"
#include "shell/sound/sound_files.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::battle {

enum class Verdict { Win, Lose, Neutral };

inline constexpr Point kRewardBoard{0, 10};
inline constexpr float kResultButtonsY = 165;
inline constexpr float kResultButtonPitch = 210;

struct ResultOptions {
    Verdict n_result = Verdict::Win;
    // With a list, even an empty one, the board shows.
    std::optional<std::vector<Reward>> rewards;
    std::size_t cells = 0;  // Those that the caller adds to the board, which widens for many.
    // Gives the board its narrow form, with this figure as the damage dealt.
    std::optional<std::string> dmg;
    std::optional<TextId> dmgLabel;  // In place of the usual words before that figure.
    std::optional<Bgm> music;        // In place of the verdict's own.
    // A solid ground for a result whose buttons would otherwise stand among the fighters.
    std::optional<Box> ground;
    // The header lands from a larger size, by a tween of this scope.
    Scope* stamped = nullptr;
};

Canvas gameEnd(const Canvas& parent, const ResultOptions& options);

// An amount in the gold letters of the board.
Handle<Text> addRewardAmount(const Canvas& parent, std::int64_t amount, Point at);

// AP, BP, rubies or gold, on a small plate.
Canvas addPricePlate(const Canvas& parent, const Price& price, Point at);

struct ResultButton {
    std::string colour = "green";  // green, orange, red, blue or grey
    Words label;
    Point at{};
    std::optional<Price> price;  // On a plate below the button.
    Millis popTime = 0;          // It pops up in this time; with 0 it is just there.
    std::string name;
};

Canvas addResultButton(const Canvas& frame, Scope& scope, const ResultButton& button,
                       Action action);

}  // namespace brimhold::battle
