/*
 * Fills the guild's two posts, switches automatic admission and disbands the guild. The
 * constructor builds the controls once, and showState copies the guild record into them, again
 * after each agreed change that leaves the popup in use. A choice goes from a control through a
 * question to a request; success reaches the hall through the Listener, and a refusal is told by
 * HallPopup. Both posts share one list_, with listedPost_ telling whose it is.
 */
#include "guild/popups/config_popup.h"

#include <fmt/core.h>

#include "data/player_data.h"
#include "guild/api.h"
#include "guild/rules.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/toolkit/text_row.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

namespace words = text::guild;

// From the middle of the window.
constexpr float kBoxX = 140;
constexpr float kBoxY = -92;
constexpr float kBoxLabelY = -134;
constexpr float kAdmissionY = -10;
constexpr float kDisbandY = 62;
constexpr Size kRowSize{520, 62};
constexpr float kRowLabelX = -240;
constexpr float kRowLabelWidth = 340;
constexpr float kControlX = 184;
constexpr float kFirstNoteY = 136;
constexpr float kSecondNoteY = 168;
constexpr float kListHeight = 242;

void addRowLabel(const Canvas& window, float y, TextId label) {
    window.image("images/layer/box_guild_setting.png", {0, y});
    window.text(label, {kRowLabelX, y},
                {.size = text_size::kBody,
                 .bold = true,
                 .align = Align::Left,
                 .fill = palette::kCream,
                 .maxWidth = kRowLabelWidth});
}

}  // namespace

ConfigPopup::ConfigPopup(Game& game, Listener listener)
    : HallPopup(game, "images/layer/popup_guild_config.png", words::kSettings,
                "guild_Popup_Config"),
      listener_(std::move(listener)) {
    masterBox_ = addPostBox(GuildGrade::Master, -kBoxX, words::kMasterPost, "master_box");
    subMasterBox_ =
        addPostBox(GuildGrade::SubMaster, kBoxX, words::kSubMasterPost, "sub_master_box");
    addAdmission();
    addDisbanding();
    addNotes();
    // The boxes and the tick must exist by now, because showState writes to them.
    showState();
}

Handle<DropBox> ConfigPopup::addPostBox(GuildGrade post, float x, TextId label,
                                        std::string boxName) {
    window().text(label, {x, kBoxLabelY},
                  {.size = text_size::kBody, .bold = true, .fill = palette::kGold});
    const auto box =
        window()->add<DropBox>(game_, Point{x, kBoxY}, [this, post] { toggleList(post); });
    box->name = std::move(boxName);
    return box;
}

void ConfigPopup::addAdmission() {
    addRowLabel(window(), kAdmissionY, words::kAdmitAll);
    const Point at{kControlX, kAdmissionY};
    window().imageButton("images/icon/box_guild_check.png", at, [this] { switchAdmission(); },
                         {.bounce = false, .name = "auto_join"});
    tick_ = window().image("images/icon/check.png", at, {.scale = 0.8F, .name = "auto_join_tick"});
}

void ConfigPopup::addDisbanding() {
    addRowLabel(window(), kDisbandY, words::kDisbandLabel);
    const Point at{kControlX, kDisbandY};
    // Disbanding is offered only while the guild has a single member. The count is read once, as
    // the popup is built; otherwise the button is drawn muted and gets no action.
    if (guild().member_cnt == 1) {
        window().labelledButton({.face = "button_127x43_orange", .text = words::kDisband}, at,
                                [this] { disband(); }, {.name = "disband"});
    } else {
        window().labelledButton(
            {.face = "button_127x43", .text = words::kDisband, .fill = palette::kMuted}, at);
    }
}

void ConfigPopup::addNotes() {
    window().text(words::kDisbandNote, {0, kFirstNoteY},
                  {.size = text_size::kLabel, .fill = palette::kCream, .maxWidth = kRowSize.width});
    const std::string wait = std::to_string(leaveWaitHours(rules_)) + game_.texts(words::kHours);
    const Canvas line =
        makeMultiTextGroup(window(), {{.text = words::kDisbandWaitNote, .fill = palette::kCream},
                                      {.text = wait, .bold = true, .fill = palette::kRed}});
    // The length of the line varies with the language and the hours, so it is measured once made
    // and then shifted: bounds centred at (80, 0) would move by (-80, 168).
    line->moveBy(Point{0, kSecondNoteY} - line->bounds().center());
}

void ConfigPopup::showState() {
    const std::vector<GuildMember> subMasters = membersOf(GuildGrade::SubMaster);
    masterBox_->setLabel(guild().ucg_user_name);
    // Should there be several sub-masters, the last in member order is named.
    subMasterBox_->setLabel(subMasters.empty() ? Words(words::kNobody)
                                               : subMasters.back().user_name);
    // switchAdmission reads this visibility as the present setting, so it must follow the record.
    tick_->visible = guild().auto_join != 0;
}

// Filters an ordered copy, so the guild record itself keeps everyone.
std::vector<GuildMember> ConfigPopup::membersOf(GuildGrade grade) const {
    std::vector<GuildMember> members = inMemberOrder(game_.data.guild.guild_members);
    std::erase_if(members, [grade](const GuildMember& member) { return member.grade != grade; });
    return members;
}

void ConfigPopup::toggleList(GuildGrade post) {
    // Read before closeList, so that a second tap on the same box just closes its list.
    // listedPost_ means something only while list_ is set.
    const bool wasOpen = list_ && listedPost_ == post;
    closeList();
    if (wasOpen) {
        return;
    }
    const bool forMaster = post == GuildGrade::Master;
    // The two vectors run in step, as onChoose uses the entry's number as an index into actions.
    // For the sub-master's post, 0 vacates and 1 is the first member; for the master's, 0 is the
    // first member.
    std::vector<DropEntry> entries;
    std::vector<Action> actions;
    if (!forMaster) {
        entries.push_back({words::kNobody, palette::kMuted});
        actions.emplace_back([this] { vacate(); });
    }
    // Both posts draw on ordinary members only, so a sub-master isn't offered as heir.
    for (const GuildMember& member : membersOf(GuildGrade::Member)) {
        entries.push_back({member.user_name});
        // The member is captured by value, because the vector it comes from is gone after this
        // loop.
        actions.emplace_back(
            [this, member, forMaster] { forMaster ? handOver(member) : appoint(member); });
    }
    const Handle<DropBox> box = forMaster ? masterBox_ : subMasterBox_;
    box->setOpen(true);
    listedPost_ = post;
    list_ = openDropList(window(), {.top = box->foot(),
                                    .entries = entries,
                                    .tallest = kListHeight,
                                    .systemFont = true,
                                    .spared = {masterBox_, subMasterBox_, find("button_close")},
                                    .closesOnChoice = false,
                                    .onChoose = [actions](int entry) { actions[entry](); },
                                    .onClose = [box] { box->setOpen(false); }});
}

void ConfigPopup::closeList() {
    if (list_) {
        list_->close();
    }
}

void ConfigPopup::confirmChoice(const Words& question, Action ok) {
    // Goes to confirm directly and not through ask, which would hide the popup and with it the
    // list in its window.
    game_.popups.confirm(scope(), question, std::move(ok), [this] { closeList(); });
}

void ConfigPopup::handOver(const GuildMember& heir) {
    const std::vector question{heir.user_name + game_.texts(words::kChosen),
                               game_.texts(words::kReallyHandOver)};
    confirmChoice(question, [this, heir] {
        api::guildMasterMandate(game_, scope(), heir, {listener_.onHandedOver, tellingRefusal()});
    });
}

void ConfigPopup::appoint(const GuildMember& member) {
    const std::vector question{member.user_name + game_.texts(words::kChosen),
                               game_.texts(words::kReallyAppoint)};
    confirmChoice(question, [this, user_index = member.user_index] { setSubMaster(user_index); });
}

void ConfigPopup::vacate() {
    confirmChoice(words::kReallyVacate, [this] {
        // A post that is already empty needs no request. Otherwise 0 in place of a member's
        // user_index asks for nobody.
        membersOf(GuildGrade::SubMaster).empty() ? closeList() : setSubMaster(0);
    });
}

void ConfigPopup::setSubMaster(Id user_index) {
    // Success closes the list; a refusal leaves it open, so another entry can be picked.
    const auto changed = [this] {
        showState();
        listener_.onMembersChanged();
        closeList();
    };
    api::guildSubMasterMandate(game_, scope(), user_index, {changed, tellingRefusal()});
}

void ConfigPopup::switchAdmission() {
    const Texts& texts = game_.texts;
    const auto switched = [this] {
        showState();
        listener_.onAutoJoinChanged();
    };
    // The question names the state to come, the opposite of the tick: with the tick shown it says
    // kOff. The request itself is given no target state.
    ask(texts(words::kSwitchBefore) + texts(tick_->visible ? words::kOff : words::kOn) +
            texts(words::kSwitchAfter),
        [this, switched] {
            api::guildAutoJoin(game_, scope(), {switched, tellingRefusal()});
        });
}

void ConfigPopup::disband() {
    const Texts& texts = game_.texts;
    // The wait comes from the same rules as the note in the window, so the two agree.
    const std::vector question{fmt::format("{}{}{}", texts(words::kDisbandWaitBefore),
                                           leaveWaitHours(rules_), texts(words::kDisbandWaitAfter)),
                               texts(words::kReallyDisband)};
    game_.popups.confirm(scope(), question, [this] {
        api::guildRemove(game_, scope(), {listener_.onGuildRemoved, tellingRefusal()});
    });
}

}  // namespace brimhold::guild
