/*
 * Sends the monthly or weekly claim by one flag and opens the board of the same kind on the reply.
 */
#include "home/rewards/attendance/attendance.h"

#include "data/player_data.h"
#include "home/api.h"
#include "home/rewards/attendance/boards.h"
#include "shell/game.h"

namespace brimhold::home {

void claimAttendance(const Canvas& layer, Scope& scope, Action onClaimed) {
    Game& game = layer.game();
    const bool monthly = game.data.progress.getUseAttendance30();
    const auto claim = monthly ? api::attendance2 : api::attendance;
    const auto show = monthly ? openMonthBoard : openWeekBoard;
    claim(game, scope, [layer, show, onClaimed = std::move(onClaimed)](const Calendar& calendar) {
        // An empty calendar skips the board only; `onClaimed` follows either way, and with a board
        // open it does not wait for the closing.
        if (!calendar.days.empty()) {
            show(layer, calendar);
        }
        onClaimed();
    });
}

}  // namespace brimhold::home
