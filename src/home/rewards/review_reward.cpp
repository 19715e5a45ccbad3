/*
 * Offers a reward for a review once, and on a yes asks the server for it. The review page opens
 * only when the server's reply has come, together with a notice that sets the reply's message
 * between two fixed texts.
 */
#include "home/rewards/review_reward.h"

#include "core/settings.h"
#include "data/player_data.h"
#include "engine/device/device.h"
#include "home/api.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "texts/base.h"

namespace brimhold::home {
namespace {

namespace words = text::base;

// On the link server.
constexpr const char* kReviewPage = "/review";

void thank(Game& game, const api::ReviewReply& reply) {
    game.device.openUrl(game.settings.link_server_url + kReviewPage);
    game.popups.notice(game.texts(words::kAfterReviewTextArr[0]) + reply.msg +
                       game.texts(words::kAfterReviewTextArr[1]));
}

}  // namespace

void offerReviewReward(Game& game, Scope& scope) {
    if (game.data.player->review_yn) {
        return;
    }
    // The callbacks hold `game` and `scope` by reference, so both must outlive the question and
    // the request.
    game.popups.confirm(scope, words::kAfterReviewMent, [&game, &scope] {
        api::reviewReward(game, scope,
                          [&game](const api::ReviewReply& reply) { thank(game, reply); });
    });
}

}  // namespace brimhold::home
