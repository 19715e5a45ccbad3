/*
 * Sends the login and account requests and puts what comes back into the session and the
 * environment. login() clears the old identity and sends the device's data, but does not store its
 * reply: that is the work of setLoginData(), which fills the session, copies the settings and then
 * signals the login. settingPersonal() calls it by itself from its store step. login() reads the
 * server clock, which getImageCheck() sets, so the image check belongs before it.
 */
#include "login/api.h"

#include "core/crypto.h"
#include "core/settings.h"
#include "data/player_data.h"
#include "engine/device/device.h"
#include "shell/bridge/bridge.h"
#include "shell/env.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/net/net.h"
#include "shell/time/server_clock.h"

namespace brimhold::login {
namespace {

constexpr std::string_view kSessionPrefix = "brimhold-sess";
// In the simulator any absence restarts the game, so that the restart is easy to try.
constexpr int kSimulatorSessionTime = 1;

// Optional, so that a reply without the field can be told from one that brings 0.
struct BlockStateReply {
    std::optional<int> blockState;
    BRIMHOLD_FIELDS(blockState)
};

struct PrivateStateReply {
    std::optional<int> privateState;
    BRIMHOLD_FIELDS(privateState)
};

Form deviceDescription(const Game& game) {
    Form form;
    // Sent only when messages are blocked. Otherwise the key is missing from the form, which is
    // not the same as sending 0.
    if (game.session.ruvozInfo.myInfo.message_blocked) {
        form.add("blockState", 1);
    }
    return form.append({{"model", Device::model()},
                        {"pl_name", game.device.platformName()},
                        {"pl_ver", Device::platformVersion()},
                        {"achi", Device::architecture()}});
}

std::string encipheredThumbnail(const Game& game) {
    const std::string& url = game.session.ruvozInfo.myInfo.profile_image_url;
    // Without a bridge the thumbnail is sent as an empty string, and nothing is enciphered.
    return game.bridge.present() ? game.net.aesEncode(url) : std::string();
}

void copyToEnv(const LoginReply& reply, Env& env) {
    // Merged key by key, so a message that this reply does not mention keeps its earlier text.
    for (const auto& [key, message] : reply.ruvozMsg) {
        env.ruvozMsg[key] = message;
    }
    env.ruvozInviteTemplateId = reply.ruvozInviteTemplateId;
    // A value missing from the reply falls back on the present one. The other optional settings
    // below follow the same rule.
    env.iosShowEvent = reply.iosShowEvent.value_or(env.iosShowEvent);
    env.androidShowEvent = reply.androidShowEvent.value_or(env.androidShowEvent);
    // Emptied first, or a second login would add its pictures to those of the one before.
    env.ingameNotice.notiImg.clear();
    for (const LoginReply::NoticeImage& image : reply.notiImg) {
        env.ingameNotice.notiImg.push_back(image.url);
    }
    env.ingameNotice.notiText = reply.notiText;
    // 1 means blocked and any other number means not blocked, while a missing value leaves the
    // setting alone. Nothing is written to the settings file here, unlike in setBlockState().
    if (reply.block_state) {
        env.gameSetting.blockState = reply.block_state == 1;
    }
    if (reply.priv_state) {
        env.gameSetting.privateState = reply.priv_state == 1;
    }
    env.sessionTime = reply.sessionTime.value_or(env.sessionTime);
    env.chatInputCooltime = reply.chatInputCooltime.value_or(env.chatInputCooltime);
}

}  // namespace

// The chat's data lie flat among the other fields of the reply, so they are tied by name to their
// places in chat. p_idx is read twice, once for the session and once for the chat.
void LoginReply::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, type, msg, user_id, converted, p_idx, p_idx_hash, gameFriends, ruvozMsg,
                        ruvozInviteTemplateId, iosShowEvent, androidShowEvent, notiImg, notiText,
                        block_state, priv_state, sessionTime, chatInputCooltime)
    f("p_idx", chat.p_idx);
    f("p_username", chat.p_username);
    f("serverIp", chat.serverIp);
    f("serverPort", chat.serverPort);
    f("channel", chat.channel);
    f("class", chat.class_);
}

void api::getImageCheck(Game& game, Scope& scope, Handler<ImageCheckReply> handler) {
    const auto store = [&game](const ImageCheckReply& reply) {
        // Everything that reads the server time depends on this, down to the clocks in the
        // lobbies.
        game.serverClock.set(reply.nowtime);
    };
    game.net.send<ImageCheckReply>(
        scope,
        {.url = "/game/test/getImageCheck", .brings = &ImageCheckReply::nowtime, .store = store},
        std::move(handler));
}

void api::login(Game& game, Scope& scope, const DeviceIds& ids, Handler<LoginReply> handler) {
    // An earlier login whose data did not load may have been another account's.
    game.session.p_idx.reset();
    game.session.p_idx_hash.clear();
    // At server time 1000 the hash is taken over the prefix followed by 1000. The value is made
    // before the request goes out and belongs to this login attempt.
    game.session.clientSession =
        sha1Hex(std::string(kSessionPrefix) + std::to_string(game.serverClock.t()));
    const PlatformUser& me = game.session.ruvozInfo.myInfo;
    // A user without a hashed_user_id sends an empty thumbnail, even if there is an address for
    // one. The device and push ids come from the caller here, while settingPersonal() gathers them
    // itself.
    Form form{{"thumb_url", me.hashed_user_id == "" ? "" : encipheredThumbnail(game)},
              {"deviceID", ids.deviceID},
              {"macAddress", me.macAddress},
              {"pushRegID", ids.pushRegID}};
    // No store step: until the caller passes the reply to setLoginData(), the session has no
    // p_idx.
    game.net.send<LoginReply>(scope,
                              {.url = "/game/login",
                               .data = form.append(deviceDescription(game)),
                               .brings = &LoginReply::isWhole},
                              std::move(handler));
}

void api::checkGuestLogable(Game& game, Scope& scope, const std::string& deviceID,
                            Handler<GuestCheckReply> handler) {
    game.net.send<GuestCheckReply>(scope,
                                   {.url = "/game/login/checkGuestLogable",
                                    .data = {{"deviceID", deviceID}},
                                    .brings = &GuestCheckReply::answers},
                                   std::move(handler));
}

void api::getPPLogin(Game& game, Scope& scope, const std::string& token,
                     Handler<TokenLoginReply> handler) {
    // With kAnything no particular field is asked of the reply, so the handler has to look at what
    // came.
    game.net.send<TokenLoginReply>(
        scope, {.url = "/sdk/sdkPP/getPPLogin", .data = {{"pp_token", token}}, .brings = kAnything},
        std::move(handler));
}

void api::setLoginData(Game& game, const LoginReply& reply) {
    Session& session = game.session;
    session.p_idx = reply.p_idx;
    session.p_idx_hash = reply.p_idx_hash;
    session.gameFriends = reply.gameFriends;
    // Works on the session's copy of the friends. The reply itself keeps the thumbnails as they
    // arrived.
    for (GameFriend& gameFriend : session.gameFriends) {
        game.net.decipherThumbnail(gameFriend);
    }

    copyToEnv(reply, game.env);
    // Must follow copyToEnv(), which would otherwise put the server's session time over this one.
    if (game.build.emulCheck) {
        game.env.sessionTime = kSimulatorSessionTime;
    }
    // Comes last, so that listeners find the session and the environment already filled.
    game.net.onLogin.emit(reply.chat);
}

void api::settingPersonal(Game& game, Scope& scope, const std::string& nickname,
                          bool windowsSimulator, Handler<LoginReply> handler) {
    const PlatformUser& me = game.session.ruvozInfo.myInfo;
    Form form{{"user_name", nickname},
              {"thumb_url", encipheredThumbnail(game)},
              {"macAddress", me.macAddress},
              {"pushRegID", me.pushToken},
              {"deviceID", game.device.id()}};
    // Like blockState in the device's description, this key is sent only when it applies.
    if (windowsSimulator) {
        form.add("is_win_simul", 1);
    }
    // The reply has the same form as that of login(), so the store step can hand it to
    // setLoginData() and the caller need not.
    game.net.send<LoginReply>(
        scope,
        {.url = "/game/login/settingPersonal",
         .data = form.append(deviceDescription(game)),
         .brings = &LoginReply::p_idx,
         .store = [&game](const LoginReply& reply) { setLoginData(game, reply); }},
        std::move(handler));
}

void api::friendRecom(Game& game, Scope& scope, const std::string& recommender,
                      Handler<MessageReply> handler) {
    game.net.send<MessageReply>(scope,
                                {.url = "/game/friend/friendRecom",
                                 .data = {{"ruser", recommender}},
                                 .brings = &MessageReply::msg},
                                std::move(handler));
}

void api::setArlamPush(Game& game, Scope& scope, bool on) {
    // Sent without a store step or a handler, so the environment stays as it is, whatever the
    // server answers.
    game.net.send<Granted>(scope,
                           {.url = "/game/friend/setArlamPush", .data = {{"privateState", on}}});
}

void api::setBlockState(Game& game, Scope& scope, bool blocked, Action then) {
    const auto store = [&game](const BlockStateReply& reply) {
        // Takes the state that the server reports and not the one asked for, so the setting
        // follows what was really granted.
        game.env.gameSetting.blockState = reply.blockState == 1;
        // Saved at once, so that the file and the environment do not drift apart.
        saveGameSetting(game.data.ownFiles(), game.env.gameSetting);
    };
    game.net.send<BlockStateReply>(scope,
                                   {.url = "/game/mail/setBlockState",
                                    .data = {{"block_state", blocked}},
                                    .brings = &BlockStateReply::blockState,
                                    .store = store},
                                   std::move(then));
}

void api::setPrivateState(Game& game, Scope& scope, bool visible, Action then) {
    const auto store = [&game](const PrivateStateReply& reply) {
        // Any number but 0 counts as visible. An empty optional would also differ from 0, so this
        // line relies on the field being there, which is why brings names it.
        game.env.gameSetting.privateState = reply.privateState != 0;
        saveGameSetting(game.data.ownFiles(), game.env.gameSetting);
    };
    game.net.send<PrivateStateReply>(scope,
                                     {.url = "/game/friend/setPrivateState",
                                      .data = {{"privateState", visible}},
                                      .brings = &PrivateStateReply::privateState,
                                      .store = store},
                                     std::move(then));
}

}  // namespace brimhold::login
