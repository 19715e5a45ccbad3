/*
 * Gives those who run the guild a hall with editing controls, by overriding the hooks of HallPage.
 * The header gets actions that open the flag and text editors, while the tabs open the join
 * requests and the settings. Each popup is added to the page's canvas with callbacks that redraw
 * the parts its change touches, or lead to another page when this one no longer applies.
 */
#include "guild/hall/masters_hall_page.h"

#include <fmt/core.h>

#include "guild/popups/config_popup.h"
#include "guild/popups/flag_editor.h"
#include "guild/popups/requests_popup.h"
#include "guild/popups/text_editor.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/routes/guild.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

namespace words = text::guild;

constexpr Millis kSlideTime = 200;

}  // namespace

// Whoever isn't known to be the master counts as the sub-master, and so does a record without
// my_info.
GuildGrade MastersHallPage::viewer() const {
    const bool isMaster = record_.my_info && record_.my_info->grade == GuildGrade::Master;
    return isMaster ? GuildGrade::Master : GuildGrade::SubMaster;
}

HeaderActions MastersHallPage::headerActions() {
    return {.changeFlag = [this] { openFlagEditor(); },
            .editText = [this](const GuildText& subject) { openTextEditor(subject); }};
}

void MastersHallPage::drawTabs() {
    const GuildInfo& guild = record_.guild_info.value();
    if (guild.auto_join == 1) {
        addTab(TabPlace::Left, words::kOpenToAll, "open_to_all", {});
    } else {
        addTab(TabPlace::Left,
               fmt::format("{}{})", game_.texts(words::kRequestsTab), guild.request_member_cnt),
               "requests", [this] { openRequests(); });
    }
    if (viewer() == GuildGrade::Master) {
        addTab(TabPlace::Right, words::kSettings, "guild_settings", [this] { openConfig(); });
    } else {
        addLeaveTab();
    }
}

void MastersHallPage::openFlagEditor() {
    canvas()->add<FlagEditor>(game_, record_.guild_info.value().scgf_idx, [this] { showHeader(); });
}

void MastersHallPage::openTextEditor(const GuildText& subject) {
    // The callback keeps a reference to the subject, which must therefore outlive the editor.
    canvas()->add<TextEditor>(game_, subject, [this, &subject] {
        game_.popups.notice(subject.changed);
        showHeader();
    });
}

void MastersHallPage::openRequests() {
    canvas()->add<RequestsPopup>(game_, [this](bool admitted) {
        showTabs();
        showHeader();
        // Page loads and refusals report false; only an admission adds someone to the table.
        if (admitted) {
            showMembers();
        }
    });
}

void MastersHallPage::openConfig() {
    // The left tab depends on auto_join, so a switch of admission redraws the tabs. After a
    // handover the viewer belongs in the ordinary hall, and after a removal in the finder.
    canvas()->add<ConfigPopup>(
        game_, ConfigPopup::Listener{
                   .onAutoJoinChanged = [this] { showTabs(); },
                   .onMembersChanged = [this] { showMembers(); },
                   .onHandedOver = [this] { moveOn(route::GuildNormal{}, kSlideTime); },
                   .onGuildRemoved = [this] { moveOn(route::GuildJoin{}, kSlideTime); }});
}

}  // namespace brimhold::guild
