/*
 * Writes a number of seconds as text, with the unit words taken from the player's language.
 */
#include "conquest/map/panels/wait_text.h"

#include "core/seconds.h"
#include "shell/language/texts.h"
#include "texts/ctf_battle.h"

namespace brimhold::conquest {

namespace words = text::ctf_battle;

std::string waitText(const Texts& texts, std::int64_t seconds) {
    std::string text;
    if (seconds >= kHour) {
        text += std::to_string(seconds / kHour) + texts(words::kHours);
    }
    if (seconds >= kMinute) {
        // The condition looks at the whole wait and the number at what the hours leave over: 3725
        // seconds give 125 / 60 = 2 minutes.
        text += std::to_string(seconds % kHour / kMinute) + texts(words::kMinutes);
    }
    return text + std::to_string(seconds % kMinute) + texts(words::kSeconds);
}

std::string quarryWaitText(const Texts& texts, std::int64_t seconds) {
    return seconds > 0 ? waitText(texts, seconds) : texts(words::kStonesReady);
}

}  // namespace brimhold::conquest
