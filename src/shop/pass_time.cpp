/*
 * Turns the end of the monthly pass into a short bracketed text by comparing it with the server's
 * clock, not the device's.
 */
#include "shop/pass_time.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/time/server_clock.h"
#include "shell/time/time_forms.h"

namespace brimhold::shop {

std::string passTimeLeft(const Game& game, const PassWording& wording) {
    const ServerSeconds end = game.data.player->p_month_buff;
    const ServerSeconds now = game.serverClock.t();
    if (end <= now) {
        return {};
    }
    const TimeParts left = timeFormD(end - now);
    if (left.day >= 1) {
        return "(" + game.texts(wording.remainDay, left.day) + ")";
    }
    // Both 0 and 1 are written as 1, so a pass with forty minutes left still reads as one hour.
    if (left.h <= 1) {
        return "(1" + game.texts(wording.timeHour) + ")";
    }
    return "(" + game.texts(wording.remainHour, left.h) + ")";
}

}  // namespace brimhold::shop
