/*
 * Opens a popup that presents the benefits of a platform account one at a time and starts the link
 * through the bridge. A successful link resets the bridge's sign-in and leaves for the login page.
 * If both accounts are already used, their summaries are fetched from the server and the player
 * chooses; the answer to that comes back through the same handler as the first. Any other outcome
 * just lowers the loading overlay, and the popup stays open for another try. The overlay goes up
 * before each bridge call and comes down first thing in its answer.
 */
#include "common/flows/account_link.h"

#include <fmt/core.h>

#include "core/text/text.h"
#include "shell/bridge/bridge.h"
#include "shell/language/texts.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/net/loading_overlay.h"
#include "shell/net/net.h"
#include "shell/popups/modal.h"
#include "shell/routes/login.h"
#include "texts/base.h"

namespace brimhold {
namespace {

namespace words = text::base;

// The caption stands under the benefit's button; title and detail fill the shared box below once
// it is selected.
struct Benefit {
    TextId caption;
    TextId title;
    TextId detail;
};

// The order counts: an entry's index also gives its column and its button image, so entry 0 goes
// with button_zell_join_01.png.
constexpr std::array<Benefit, 4> kBenefits{{
    {words::kZellDataSecure, words::kSecureHeading, words::kSecurePromise},
    {words::kZellSocial, words::kSocialHeading, words::kSocialPromise},
    {words::kZellRegisterGift, words::kGiftHeading, words::kGiftPromise},
    {words::kZellHeroGet, words::kHeroHeading, words::kHeroPromise},
}};

// From the middle of the window.
constexpr Size kWindowSize{600, 500};
constexpr Point kLogo{-206, -186};
constexpr Point kHeading{-140, -200};
constexpr Point kExplanation{-140, -172};
constexpr float kHeadingWidth = 380;
constexpr Point kDivider{0, -140};
constexpr Point kFirstBenefit{-186, -82};
constexpr float kBenefitPitch = 124;
constexpr Point kCaptionOffset{0, 62};
constexpr float kMarkRow = -56;
constexpr Point kDetailBox{0, 76};
constexpr Point kDetailTitle{0, 50};
constexpr Point kDetailText{0, 90};
constexpr float kDetailWidth = 460;
constexpr Point kLinkButton{0, 182};
constexpr Point kCloseButton{286, -236};

// chooseAccount() dereferences both accounts, so it hands isWhole() along with the request as the
// test of a usable reply.
struct AccountsReply {
    struct Account {
        std::string vid;
        std::string p_username;
        std::int64_t p_gold = 0;
        std::int64_t p_ruby = 0;
        BRIMHOLD_FIELDS(vid, p_username, p_gold, p_ruby)

        AccountChoice::Account summary() const { return {vid, p_username, p_gold, p_ruby}; }
    };

    std::optional<Account> u_userid;
    std::optional<Account> c_userid;
    BRIMHOLD_FIELDS(u_userid, c_userid)

    bool isWhole() const { return u_userid && c_userid; }
};

// A caret in the pack's text marks the line break.
std::string twoLines(std::string_view caption) {
    // "A^B^C" becomes A and B on two lines, and C is dropped. Taking the minimum keeps resize()
    // from adding an empty second line to a caption without a caret.
    std::vector<std::string> lines = split(caption, "^");
    lines.resize(std::min<std::size_t>(lines.size(), 2));
    return join(lines, "\n");
}

// The columns stand at -186, -62, 62 and 186, evenly about the middle. Another benefit would need
// a new first place or pitch to stay centred.
Point placeOf(std::size_t benefit) {
    return kFirstBenefit + Point{kBenefitPitch * static_cast<float>(benefit), 0};
}

class AccountLinkPopup : public Modal {
public:
    explicit AccountLinkPopup(Game& game)
        : Modal(game, {.frame = "images/layer/popup_flag_modify.png",
                       .size = kWindowSize,
                       .name = "account_link"}) {
        addHeading();
        addBenefits();
        // Must come after addBenefits(), which creates the mark and the two texts that select()
        // writes to.
        select(0);
        window().image("zell_image/button_zell_join_login_02.png", kLinkButton);
        window().imageButton("zell_image/button_zell_join_login.png", kLinkButton,
                             [this] { link(); }, {.name = "link"});
        window().imageButton("images/icon/bg_Btn_2.png", kCloseButton, closer(),
                             {.sound = Click::Out, .name = "close_link"});
    }

private:
    void addHeading() {
        window().image("zell_image/logo_zell_01.png", kLogo, {.scale = 0.5});
        // One style serves both texts: the explanation is added before the gold gradient is set,
        // the heading after it.
        TextOptions style{
            .size = 20, .bold = true, .align = Align::Left, .maxWidth = kHeadingWidth};
        window().text(words::kZellNeedLoginExp, kExplanation, style);
        style.fill = palette::kGoldGradient;
        window().text(words::kZellNeedLogin, kHeading, style);
        window().image("zell_image/line_zell_join.png", kDivider);
    }

    void addBenefits() {
        // Added ahead of the buttons so that it lies beneath them. select() later moves it
        // sideways only.
        mark_ = window().image("zell_image/box_zell_join_02.png", {0, kMarkRow});
        for (std::size_t i = 0; i < kBenefits.size(); ++i) {
            window().imageButton(fmt::format("zell_image/button_zell_join_0{}.png", i + 1),
                                 placeOf(i), [this, i] { select(i); },
                                 {.name = fmt::format("benefit_{}", i + 1)});
            window().text(twoLines(game_.texts(kBenefits[i].caption)), placeOf(i) + kCaptionOffset,
                          {.size = 17, .bold = true, .width = kBenefitPitch, .fixedAlign = true});
        }
        window().image("zell_image/box_zell_join.png", kDetailBox);
        // Both texts start empty and get their words from select().
        title_ =
            window().text("", kDetailTitle, {.size = 21, .bold = true, .fill = palette::kGold});
        detail_ = window().text(
            "", kDetailText,
            {.size = 19, .fill = palette::kCream, .width = kDetailWidth, .fixedAlign = true});
    }

    // Does not check the index, which has to be below kBenefits.size().
    void select(std::size_t benefit) {
        mark_->x = placeOf(benefit).x;
        title_->setText(game_.texts(kBenefits[benefit].title));
        detail_->setText(game_.texts(kBenefits[benefit].detail));
    }

    void link() {
        // Where no bridge is present, a tap on the button does nothing.
        if (game_.bridge.present()) {
            game_.bridge.zellGuestChange(scope(), awaitOutcome());
        }
    }

    // Raises the overlay at once, not when the answer comes, so call it only while making the
    // request that will use the handler. Otherwise nothing would lower the overlay again.
    Bridge::Answer awaitOutcome() {
        game_.loadingOverlay.show();
        return [this](const BridgeEvent& event) {
            game_.loadingOverlay.hide();
            if (event.succeeded()) {
                signInAgain();
            } else if (event.state == BridgeEvent::kBothAccountsUsed) {
                chooseAccount(event);
            }
        };
    }

    void chooseAccount(const BridgeEvent& event) {
        game_.net.send<AccountsReply>(
            scope(),
            {.url = "/game/main/getZellModuleGetUserInfo",
             .data = {{"c_userid", event.currentVid}, {"u_userid", event.usedVid}},
             .brings = &AccountsReply::isWhole},
            [this](const AccountsReply& reply) {
                // AccountChoice is filled by position: first the account fetched under usedVid,
                // then the one under currentVid. Swapping them would show each in the other's
                // place.
                const AccountChoice choice{reply.u_userid->summary(), reply.c_userid->summary()};
                // The choice is awaited like the first link, so success signs in again and a
                // renewed clash fetches the accounts once more.
                game_.bridge.zellSelectUser(scope(), choice, awaitOutcome());
            });
    }

    void signInAgain() {
        game_.loadingOverlay.show();
        // The result of the reset is not looked at: the game leaves for the login page either way.
        game_.bridge.resetAU(scope(), [this](const BridgeEvent&) {
            game_.loadingOverlay.hide();
            game_.lifecycle.leaveFor(route::LoginZell{});
        });
    }

    Handle<Image> mark_;
    Handle<Text> title_;
    Handle<Text> detail_;
};

}  // namespace

void offerAccountLink(Game& game) {
    openPopup<AccountLinkPopup>(game);
}

}  // namespace brimhold
