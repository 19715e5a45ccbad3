// The switches of the settings screen, linking a guest to a platform account, and leaving the game.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

constexpr Goods kLinkGift{RewardType::Ruby, 50};

struct Membership {
    static constexpr auto kName = "membership";
    bool wasGuest = false;
    bool hasGift = false;
    BRIMHOLD_FIELDS(wasGuest, hasGift)
};

// A guest who has linked a platform account finds the present that the offer promised.
void welcomeMember(Context& c) {
    Membership& membership = c.state<Membership>();
    if (Json(c.form.text("isGuest", "0")).asBool()) {
        membership.wasGuest = true;
    } else if (membership.wasGuest && !std::exchange(membership.hasGift, true)) {
        sendMail(c, {.subject = "login.linked", .gift = kLinkGift});
    }
}

bool isOn(const Context& c, std::string_view field) {
    return Json(c.form.text(field)).asBool();
}

Json setPushAlarm(Context& c) {
    c.account.pushAlarm = isOn(c, "privateState");
    return Json::object();
}

Json setMessageBlock(Context& c) {
    c.account.blocksMessages = isOn(c, "block_state");
    return Json::object({{"blockState", int{c.account.blocksMessages}}});
}

Json setPicturePrivacy(Context& c) {
    c.account.showsPicture = isOn(c, "privateState");
    return Json::object({{"privateState", int{c.account.showsPicture}}});
}

// There is no platform here to hold a second saved game, so a computer player stands in for it.
Json compareAccounts(Context& c) {
    const auto summary = [&](std::string_view field, const Account& account) {
        return Json::object({{"vid", c.form.text(field)},
                             {"p_username", account.p_username},
                             {"p_gold", account.gold},
                             {"p_ruby", account.ruby}});
    };
    const Account other = computerAccount(c, computerPlayers(c).back().p_idx);
    return Json::object(
        {{"c_userid", summary("c_userid", c.account)}, {"u_userid", summary("u_userid", other)}});
}

Json withdraw(Context& c) {
    c.account.withdrawn = true;
    return Json::object({{"msg", c.message("login.farewell")}, {"APP_RESTART", 1}});
}

}  // namespace

void addSettingsArea(Areas& areas) {
    areas.on("/game/friend/setArlamPush", setPushAlarm);
    areas.on("/game/mail/setBlockState", setMessageBlock);
    areas.on("/game/friend/setPrivateState", setPicturePrivacy);
    areas.on("/game/main/getZellModuleGetUserInfo", compareAccounts);
    areas.on("/game/main/leaveMember", withdraw);
    areas.onLogin.emplace_back([](Context& c, Json&) { welcomeMember(c); });
}

}  // namespace brimhold::standin
