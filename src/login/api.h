// The requests of the login, the registration and the settings.
#pragma once

#include <map>

#include "login/title/image_check.h"
#include "shell/net/request.h"
#include "shell/net/session.h"

namespace brimhold::login {

struct LoginReply {
    enum class Type { Returning = 0, NewPlayer = 1, Message = 2, Blocked = 3 };
    struct NoticeImage {
        std::string url;
        BRIMHOLD_FIELDS(url)
    };

    Type type = Type::Returning;
    std::string msg;
    std::string user_id;  // of a blocked account
    bool converted = false;

    std::optional<Id> p_idx;
    std::string p_idx_hash;
    std::vector<GameFriend> gameFriends;
    std::map<std::string, std::string> ruvozMsg;
    std::string ruvozInviteTemplateId;
    std::optional<bool> iosShowEvent;
    std::optional<bool> androidShowEvent;
    std::vector<NoticeImage> notiImg;
    std::string notiText;
    std::optional<int> block_state;
    std::optional<int> priv_state;
    std::optional<int> sessionTime;
    std::optional<int> chatInputCooltime;
    ChatLogin chat;

    // Only a player who is let in has an index.
    bool isWhole() const { return type != Type::Returning || p_idx; }
    void fields(Fields& f);
};

struct MessageReply {
    std::string msg;
    BRIMHOLD_FIELDS(msg)
};

struct GuestCheckReply {
    int state = 0;  // 1: a guest may play
    std::string msg;
    BRIMHOLD_FIELDS(state, msg)

    bool answers() const { return state != 0 || !msg.empty(); }
};

struct TokenLoginReply {
    int state = 0;
    std::optional<std::string> userid;
    std::optional<std::string> username;
    BRIMHOLD_FIELDS(state, userid, username)

    bool signedIn() const { return state == 1 && userid && username; }
};

// The editions differ in what they send for these two.
struct DeviceIds {
    std::string deviceID;
    std::string pushRegID;
};

namespace api {

void getImageCheck(Game& game, Scope& scope, Handler<ImageCheckReply> handler);
void login(Game& game, Scope& scope, const DeviceIds& ids, Handler<LoginReply> handler);
void checkGuestLogable(Game& game, Scope& scope, const std::string& deviceID,
                       Handler<GuestCheckReply> handler);
void getPPLogin(Game& game, Scope& scope, const std::string& token,
                Handler<TokenLoginReply> handler);

// Keeps what a granted login says, and announces it to the chat.
void setLoginData(Game& game, const LoginReply& reply);

// Registers a new player, and keeps the login data.
void settingPersonal(Game& game, Scope& scope, const std::string& nickname, bool windowsSimulator,
                     Handler<LoginReply> handler);
void friendRecom(Game& game, Scope& scope, const std::string& recommender,
                 Handler<MessageReply> handler);

void setArlamPush(Game& game, Scope& scope, bool on);
// These two change the setting, and save it, when the server agrees.
void setBlockState(Game& game, Scope& scope, bool blocked, std::function<void()> then);
void setPrivateState(Game& game, Scope& scope, bool visible, std::function<void()> then);

}  // namespace api
}  // namespace brimhold::login
