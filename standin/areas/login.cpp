// From the title screen to the home screen: the version check, signing in, a beginner's nickname,
// the login data and the guide's progress.
#include "core/formats/tsv.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "core/text/utf8.h"
#include "standin/area.h"
#include "standin/game/guide.h"
#include "standin/tables/specs.h"

namespace brimhold::standin {
namespace {

// Handlers read the request's form through the Context, change the account where needed and return
// the reply as Json. An account counts as new for as long as p_username is empty: logIn then
// answers with a bare type, and chooseName sets the name and returns logIn's full reply. After
// that, loadLoginData gathers the player's whole state in one reply, with the spec texts added
// only when the client's copy is out of date. The guide and the recommender each leave a mark in
// the account, so that repeated requests change nothing more.
constexpr int kNewestBuild = 150410001;
constexpr std::string_view kNewestVersion = "1.0.0";
constexpr int kNewPlayer = 1;
constexpr int kSessionSeconds = 3600;
constexpr int kChatPauseSeconds = 2;
// Counted in characters, not bytes, so a name in a multibyte script may be just as long as a Latin
// one.
constexpr std::size_t kLongestName = 16;
constexpr Goods kRecommenderGift{RewardType::Ruby, 30};

Json checkImages(Context& c) {
    Json reply = Json::object({{"nowtime", c.now}});
    for (const std::string store : {"ios", "google", "tstore"}) {
        // The store's name is the front part of each key, which gives for example ios_ver,
        // ios_build and iosBlockLevel.
        reply.edit("version").set(store + "_ver", kNewestVersion);
        reply.edit("version").set(store + "_build", kNewestBuild);
        reply.edit("versionBlock").set(store + "BlockLevel", 0);
    }
    const auto listing =
        c.world.cdnDir / fmt::format("images_{}", nationOf(c.language)) / "listing.tsv";
    // Without a listing for this language the reply holds just the time and the versions.
    if (files::exists(listing)) {
        for (const TsvRow& row : TsvTable::load(listing)) {
            // The row's "list" column names the array its file goes into, so one table fills
            // several arrays of the reply.
            reply.edit(row["list"])
                .push(Json::object({{"filename", row["filename"]}, {"ifolder", row["ifolder"]}}));
        }
    }
    return reply;
}

Json logIn(Context& c) {
    const Account& account = c.account;
    // This must come first: a nameless account gets nothing but the type, and the additions of the
    // other areas below are not run for it.
    if (account.p_username.empty()) {
        return Json::object({{"type", kNewPlayer}});
    }
    Json reply = Json::object({
        {"p_idx", account.p_idx},
        {"p_idx_hash", account.p_idx_hash},
        {"p_username", account.p_username},
        {"gameFriends", wire(c, account.friends)},
        {"block_state", int{account.blocksMessages}},
        {"priv_state", int{account.showsPicture}},
        {"sessionTime", kSessionSeconds},
        {"chatInputCooltime", kChatPauseSeconds},
        {"iosShowEvent", true},
        {"androidShowEvent", true},
        {"notiImg", Json::list()},
        {"notiText", ""},
        {"ruvozInviteTemplateId", "1"},
        {"ruvozMsg", Json::object({{"invite", c.message("login.invite")},
                                   {"sendBp", c.message("login.sendBp")},
                                   {"reqFr", c.message("login.requestFriend")}})},
        {"cdnUrl", c.world.url},
        {"channel", 1},
        {"class", 0},
    });
    // Port 0 stands for no chat server. Both address fields are then left out rather than sent
    // empty.
    if (c.world.chatPort != 0) {
        reply.set("serverIp", "127.0.0.1").set("serverPort", c.world.chatPort);
    }
    // Other areas add their fields last, when the reply is otherwise complete, so they can also
    // replace a value set above.
    for (const auto& addition : c.world.areas.onLogin) {
        addition(c, reply);
    }
    return reply;
}

Json chooseName(Context& c) {
    const std::string name(trim(c.form.text("user_name")));
    // A name is chosen once. A repeated request keeps the old name, gives no second crafting kit
    // and is answered like a plain login.
    if (!c.account.p_username.empty()) {
        return logIn(c);
    }
    // The parameter is unsigned because the bytes of multibyte UTF-8 letters are 128 or more. As
    // signed chars they would be negative and pass for control characters.
    const auto isControl = [](unsigned char letter) { return letter < ' '; };
    if (name.empty() || utf8::length(name) > kLongestName || std::ranges::any_of(name, isControl)) {
        c.refuse("login.badName");
    }
    for (const ComputerPlayer& player : computerPlayers(c)) {
        // Case is ignored, so "ROWAN" is refused if a computer player is called "Rowan".
        if (toLower(player.p_username) == toLower(name)) {
            c.refuse("login.nameTaken");
        }
    }
    // The name has to be set before logIn is called, which would otherwise still take the account
    // for a new one.
    c.account.p_username = name;
    giveCraftingKit(c);
    return logIn(c);
}

Json nameRecommender(Context& c) {
    const auto player = findComputerPlayer(c, c.form.text("ruser"));
    if (!player) {
        // A new player may know nobody yet.
        std::vector<ComputerPlayer> players = computerPlayers(c);
        // The refusal carries the name of a random computer player, which the player can then
        // enter.
        c.refuse("login.unknownRecommender", c.random.pick(players).p_username);
    }
    // Sets the mark and tests its old value in one step. It comes after the search, so a mistyped
    // name does not use up the one chance.
    if (std::exchange(c.account.namedRecommender, true)) {
        c.refuse("login.recommenderKnown");
    }
    sendMail(
        c,
        {.subject = "login.recommended", .argument = player->p_username, .gift = kRecommenderGift});
    return Json::object({{"msg", c.message("login.recommenderThanks")}});
}

Json suddenDeath(const Context& c) {
    Json phases = Json::list();
    for (const Row& phase : c.tables["SuddenDeath"]) {
        phases.push(phase.record({"time", "defence", "heal"}));
    }
    return Json::object({{"info", phases}, {"msg", c.message("login.suddenDeath")}});
}

Json loadLoginData(Context& c) {
    const Account& account = c.account;
    const int version = specVersion(c.tables, c.language);
    // Specs are sent when the client's version differs in either direction, or when it asks for
    // them with a nonzero s_data_load.
    const bool sendSpecs = c.form.integer("ver") != version || c.form.integer("s_data_load") != 0;
    // Hour 24 as the closing time makes the span run from midnight to midnight.
    const Json allDay =
        Json::object({{"w_idx", 1}, {"open_h", 0}, {"open_m", 0}, {"close_h", 24}, {"close_m", 0}});
    // The spec texts, if any, form the base of the reply, and the player's own data is merged into
    // it.
    Json reply = sendSpecs ? specTexts(c.tables, c.language) : Json::object();
    reply.merge(Json::object({
        {"doSaveSpec", sendSpecs},
        {"ver", Json::object({{"s_data_version", version}})},
        {"personal", personal(c)},
        {"unit", wire(c, account.heroes)},
        {"item", wire(c, account.items)},
        {"pet", wire(c, account.pets)},
        {"pet_book", toJson(account.petBook)},
        {"my_position", formationSettings(c, account)},
        {"caltime", Json::object({{"now", c.now}, {"limit", c.midnight()}})},
        {"myDungeon", chapterProgress(account)},
        {"openChapter", openChapters(account)},
        {"world_time", Json::List{allDay}},
        {"attendance30_use", true},
        {"suddendeath_phasedata", suddenDeath(c)},
    }));
    return reply;
}

// The guide's other steps come in any order, so they are listed singly rather than counted.
Json finishGuideStep(Context& c) {
    // A step is known by its number together with t_com, so the same number may stand for a main
    // step and for another one.
    const int step = c.form.integer("t_num");
    const int isMain = c.form.within("t_com", 0, 1);
    if (!c.tables["Tutorial"].find({{"t_num", step}, {"t_com", isMain}})) {
        throw BadRequest("the guide has no such step");
    }
    if (isMain) {
        // Main steps are kept as the highest one reached: step 5 reported after step 8 leaves 8.
        c.account.p_tutorial = std::max(c.account.p_tutorial, step);
    } else if (std::ranges::count(c.account.storySteps, step) == 0) {
        c.account.storySteps.push_back(step);
    }
    return Json::object();
}

Json allowGuest(Context& /*c*/) {
    return Json::object({{"state", 1}, {"msg", ""}});
}

Json redeemPlatformToken(Context& c) {
    // The token sent by the client comes back as its user id. Nothing is stored in the account.
    return Json::object(
        {{"state", 1}, {"userid", c.form.text("pp_token")}, {"username", "guest"}, {"msg", ""}});
}

}  // namespace

// The handlers open to anyone do not touch the account. The two for signing in must cope with an
// account that has no name yet, and the last three are registered with the default access.
void addLoginArea(Areas& areas) {
    areas.on("/game/test/getImageCheck", checkImages, Access::Anyone);
    areas.on("/game/login/checkGuestLogable", allowGuest, Access::Anyone);
    areas.on("/sdk/sdkPP/getPPLogin", redeemPlatformToken, Access::Anyone);
    areas.on("/game/login", logIn, Access::SigningIn);
    areas.on("/game/login/settingPersonal", chooseName, Access::SigningIn);
    areas.on("/game/friend/friendRecom", nameRecommender);
    areas.on("/game/main/varn_init_new", loadLoginData);
    areas.on("/game/main/tutorialSet", finishGuideStep);
}

}  // namespace brimhold::standin
