/*
 * Shows the join requests page by page and lets each be accepted or refused. load asks for a page,
 * and its reply replaces requests_ and page_; show then redraws the counter, pager and table from
 * these and the guild record. An answer goes through a question to a request, and after success
 * the first page is loaded again. The hall's callback runs after each load and each answer, with
 * true only for an admission.
 */
#include "guild/popups/requests_popup.h"

#include <fmt/core.h>

#include "guild/rules.h"
#include "shell/language/texts.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

namespace words = text::guild;

// From the middle of the window.
constexpr Point kCounter{-300, -220};
constexpr Box kPanel{-320, -188, 320, 180};
constexpr Point kPager{0, 214};

constexpr float kRowPitch = 58;
constexpr Column kName{-190, 210};
constexpr Column kLastLogin{0, 140};
constexpr Column kAnswer{200, 200};
constexpr float kButtonPitch = 104;

}  // namespace

RequestsPopup::RequestsPopup(Game& game, std::function<void(bool)> onRequestsChanged)
    : HallPopup(game, "images/layer/popup_guild_requests.png", words::kJoinRequests,
                "guild_Popup_JoinOk"),
      onRequestsChanged_(std::move(onRequestsChanged)) {
    counter_ = window().text({}, kCounter,
                             {.size = text_size::kBody,
                              .bold = true,
                              .align = Align::Left,
                              .fill = palette::kCream,
                              .name = "request_count"});
    const std::initializer_list<Heading> headings{{words::kNameColumn, kName},
                                                  {words::kLastLogin, kLastLogin},
                                                  {words::kAnswerColumn, kAnswer}};
    ledger_ = window()->add<Ledger>(game_, kPanel, kRowPitch, headings);
    pager_ = window()->add<Pager>(game_, kPager, [this](int step) { turn(page_ + step); });
    // Puts up the known count and the bare table at once, while the first page is on its way.
    show();
    load(1);
}

int RequestsPopup::pages() const {
    // Rounds up, so one request beyond a full page makes another page. No requests, or a negative
    // count, gives 0.
    return (std::max(guild().request_member_cnt, 0) + kRequestsOnPage - 1) / kRequestsOnPage;
}

void RequestsPopup::turn(int page) {
    if (page >= 1 && page <= pages()) {
        load(page);
    }
}

void RequestsPopup::load(int page) {
    const auto loaded = [this, page](const RequestListReply& reply) {
        // Others may have answered the last requests meanwhile.
        if (const int last = pages(); reply.request_members.empty() && page > last && last > 0) {
            // pages() is worked out anew on arrival: if page 3 was asked for and two are left,
            // page 2 is loaded. With none left the empty reply is accepted, which avoids asking
            // for a page 0.
            load(last);
            return;
        }
        // page_ moves only now, so a refused load leaves the pager on the page still shown.
        page_ = page;
        requests_ = reply.request_members;
        std::ranges::stable_sort(requests_, {}, &JoinRequest::dt_state);
        onRequestsChanged_(false);
        show();
    };
    api::guildRequestList(game_, scope(), page, {loaded, tellingRefusal()});
}

void RequestsPopup::show() {
    counter_->setText(fmt::format("({}/{})", guild().request_member_cnt, rules_.ja_max_guild_cnt));
    // The count can shrink below what page_ needs, so the number shown is held to the last page.
    pager_->show(std::min(page_, pages()), pages());
    ledger_->reset();
    for (const JoinRequest& request : requests_) {
        addRow(request);
    }
}

void RequestsPopup::addRow(const JoinRequest& request) {
    const Canvas row = ledger_->addRow();
    addEntry(row, kName, request.user_name)->name = "applicant";
    addLastLogin(row, kLastLogin, request.last_login);
    // Each button keeps its own copy of the request, since requests_ is replaced by every load.
    addRowButton(row, kAnswer.x - kButtonPitch / 2, "green", words::kAccept, "accept",
                 [this, request] { answer(request, true); });
    addRowButton(row, kAnswer.x + kButtonPitch / 2, "orange", words::kRefuse, "refuse",
                 [this, request] { answer(request, false); });
}

void RequestsPopup::answer(const JoinRequest& request, bool admit) {
    // Only an admission needs room, so a full guild can still refuse.
    if (admit && guild().member_cnt >= rules_.member_max_cnt) {
        tell(words::kGuildFull);
        return;
    }
    const std::vector question{request.user_name + game_.texts(words::kAsksToJoin),
                               game_.texts(admit ? words::kReallyAccept : words::kReallyRefuse)};
    ask(question, [this, request, admit] {
        const auto send = admit ? api::guildJoinConsent : api::guildJoinRefusal;
        send(game_, scope(), request,
             {[this, request, admit] { answered(request, admit); }, tellingRefusal()});
    });
}

void RequestsPopup::answered(const JoinRequest& request, bool admitted) {
    onRequestsChanged_(admitted);
    // Taken out at once, so its row is gone while page 1 loads. `request` must not refer into
    // requests_, because erasing shifts the elements; it comes from the closure's own copy.
    std::erase_if(requests_,
                  [&](const JoinRequest& other) { return other.user_index == request.user_index; });
    show();
    load(1);
}

}  // namespace brimhold::guild
