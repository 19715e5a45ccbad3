/*
 * Runs two linked ruby rolls in one popup; the replies bring the results, and the reels only show
 * them. rollHonor wins an amount, which celebrate stores in held_ once the show is over.
 * rollMultiplier sends held_ along and then celebrates with 0 to hold, which uses the win up. At
 * the end of each show celebrate sets cover_, the grey twin of the second button, to match held_.
 * blocker_ stops input from the start of a spin until that moment.
 */
#include "shop/market/fame_draw.h"

#include "common/widgets/reveal.h"
#include "shell/popups/help_popup.h"
#include "shell/popups/popups.h"
#include "shop/api.h"
#include "texts/market.h"

namespace brimhold::shop {
namespace {

namespace words = text::market;

constexpr Price kHonorRollPrice{Currency::Ruby, 20};
constexpr Price kMultiplierRollPrice{Currency::Ruby, 40};
// Handed to the reels beside the real result, which comes from the reply and is not picked from
// these.
constexpr std::array<double, 5> kHonorDecoys{100, 200, 300, 500, 1000};
constexpr std::array<double, 5> kMultiplierDecoys{2, 2.5, 3, 3.5, 4};

// From the middle of the window.
constexpr Point kHonorReel{-100, 10};
constexpr Point kSign{0, 10};
constexpr Point kMultiplierReel{100, 10};
constexpr Point kHonorButton{-100, 106};
constexpr Point kMultiplierButton{100, 106};
constexpr Point kHelpFromCorner{-92, 34};

// From the middle of a button.
constexpr Point kLabel{-32, 0};
constexpr float kLabelWidth = 76;
constexpr Point kRuby{24, 0};
constexpr Point kPrice{54, 0};
constexpr Color kDimmed{0.5F, 0.5F, 0.5F};

void drawHonorCell(const Canvas& cell, double value) {
    cell.image("images/icon/battle_i_honor.png");
    cell.text(numberText(value), {0, 26}, {.size = 26, .bold = true, .outline = 2});
}

void drawMultiplierCell(const Canvas& cell, double value) {
    cell.image("images/icon/frame_brown.png", {}, {.size = Size{156, 156}});
    cell.text(
        numberText(value), {},
        {.size = 50, .bold = true, .fill = palette::kGoldGradient, .maxWidth = 80, .outline = 3});
}

// Without an action it is the grey picture of a button that cannot be used.
Canvas addRollButton(const Canvas& window, Point at, TextId label, const Price& price,
                     Action action, std::string name) {
    // Has to be read before the action is moved into the button below.
    const bool usable = static_cast<bool>(action);
    const Canvas face = window.group(at, std::move(name));
    // The grey picture swallows taps, so that they do not reach a usable button lying beneath it.
    face.image(usable ? "images/button/button_157x43_green.png" : "images/button/button_157x43.png",
               {}, {.swallow = !usable});
    const TextOptions look{.size = 21,
                           .bold = true,
                           .fill = usable ? kWhite : palette::kMuted,
                           .maxWidth = kLabelWidth,
                           .outline = 1.5F};
    face.text(label, kLabel, look);
    face.image("images/icon/gacha_box_ruby.png", kRuby, {.tint = usable ? kWhite : kDimmed});
    face.text(price.amount, kPrice, look);
    if (usable) {
        window.button(face, std::move(action));
    }
    return face;
}

}  // namespace

FameDraw::FameDraw(Game& game, Options options)
    : Modal(game, {.frame = "images/icon/gacha_popup_honor.png",
                   .closeButton = true,
                   .dim = 0.5F,
                   .name = "fame_draw"}),
      options_(std::move(options)) {
    honorReel_ = window()->add<Reel>(game, kHonorReel, "images/icon/honor_icon.png", drawHonorCell);
    honorReel_->name = "honor_reel";
    multiplierReel_ = window()->add<Reel>(game, kMultiplierReel, "images/icon/gacha_dice.png",
                                          drawMultiplierCell);
    multiplierReel_->name = "multiplier_reel";
    window().image("images/icon/gacha_image_X.png", kSign);
    addButtons();
}

void FameDraw::addButtons() {
    const Point corner{frameBox().right, frameBox().top};
    window().imageButton("images/icon/button_info.png", corner + kHelpFromCorner,
                         [this] { helpInfofcn(game_, HelpTopic::FameDraw); });
    addRollButton(
        window(), kHonorButton, words::kRollHonor, kHonorRollPrice, [this] { rollHonor(); },
        "roll_honor");
    addRollButton(
        window(), kMultiplierButton, words::kRollMultiplier, kMultiplierRollPrice,
        [this] { rollMultiplier(); }, "roll_multiplier");
    // Has the place, label and price of the button just added, and must come after it to cover it.
    // It starts out visible, which fits a held_ of 0.
    cover_ = addRollButton(window(), kMultiplierButton, words::kRollMultiplier,
                           kMultiplierRollPrice, {}, "cover");
}

void FameDraw::rollHonor() {
    // Cleared ahead of the price check, so merely trying this roll gives up an earlier win. cover_
    // is not touched here, which is why rollMultiplier has to test held_ for itself.
    held_ = 0;
    // Used when rubies are short and another tab is chosen: the popup lies above the tabs and
    // would otherwise stay in front of the new one.
    const ShowTab leaveFor = [this](ShopTab tab) {
        options_.showTab(tab);
        close();
    };
    if (!affordOrOfferTab(game_, scope(), kHonorRollPrice, leaveFor)) {
        return;
    }
    // Old results go before the request is sent, so they cannot be taken for the new ones. A
    // refusal leaves both reels empty.
    honorReel_->empty();
    multiplierReel_->empty();
    api::rollFame(game_, scope(), [this](const FameReply& reply) {
        if (reply.refused()) {
            game_.popups.notice(reply.reason());
            return;
        }
        blocker_ = blockInput(game_);
        // The win is passed on twice, once to be shown and once to be held: a roll of 300 shows
        // 300 and leaves 300 to multiply.
        honorReel_->spin(kHonorDecoys, reply.fame,
                         [this, fame = reply.fame] { celebrate(fame, fame); });
    });
}

void FameDraw::rollMultiplier() {
    // Unlike the first roll, a shortage here ends in a notice without an offer to change tabs, so
    // the popup stays open and the held win is kept.
    if (!canAfford(game_, kMultiplierRollPrice)) {
        game_.popups.notice(words::kNoRubies);
        return;
    }
    if (held_ == 0) {
        game_.popups.notice(words::kRollHonorFirst);
        return;
    }
    multiplierReel_->empty();
    const auto answered = [this](const FameReply& reply) {
        // Comes before the test for a refusal, so after either answer the second button stays
        // covered until another honor roll has been celebrated. A refusal does not change held_.
        cover_->visible = true;
        if (reply.refused()) {
            game_.popups.notice(reply.reason());
            return;
        }
        blocker_ = blockInput(game_);
        multiplierReel_->spin(kMultiplierDecoys, reply.multiplication,
                              [this, fame = reply.fame] { celebrate(fame, 0); });
    };
    api::multiplyFame(game_, scope(), held_,
                      {answered, {.wayOn = [this] { cover_->visible = true; }}});
}

void FameDraw::celebrate(int fame, int toHold) {
    // The effects live outside this popup, so the callback is tied to its scope. Input returns
    // only now, and onRolled comes last, so whatever it refreshes does not give the amount away
    // before the show has ended.
    options_.effects->celebrate(fame, scope().guard([this, toHold] {
        blocker_.remove();
        held_ = toHold;
        cover_->visible = held_ == 0;
        options_.onRolled();
    }));
}

}  // namespace brimhold::shop
