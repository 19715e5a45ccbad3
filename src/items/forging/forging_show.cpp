/*
 * Stages the forging of an item whose values are already settled. Each swing reveals one more
 * line, while any are left, and lets the gauges rise; afterSwing() starts another until the lines
 * are all out and a blow has moved no gauge, and then the verdict follows. The number of
 * `shownLines_` doubles as the index of the next line. The popup ignores the back key, and its
 * owner learns the quality through `onClosed` when it closes.
 */
#include "items/forging/forging_show.h"

#include "common/items/card_values.h"
#include "common/items/class_colors.h"
#include "common/items/item_tile.h"
#include "core/random.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "items/forging/anvil.h"
#include "items/forging/gauge_view.h"
#include "items/forging/verdict.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "shell/sound/sound.h"

namespace brimhold::items {
namespace {

constexpr Point kTitle{52, 48};
constexpr Size kTitleMargin{14, 6};
constexpr float kTitleWidth = 560;
constexpr Point kPicture{86, 130};
constexpr Point kStrikingPoint{280, 310};
constexpr Point kNewestLine{576, 196};
constexpr Size kLineBox{180, 40};
constexpr float kLinePitch = 47;
constexpr float kGapUnderNewest = 5;
constexpr float kLineInset = 10;
constexpr Point kGauges{782, 368};  // Their middle.
constexpr float kGaugePitch = 140;

constexpr Color kLineGround = Color::hex(0x16244d);
constexpr Color kSpecialColor{1, 0, 1};
constexpr float kSpecialSize = 17;
// From the lowest item class to the highest; classIndex() picks among them.
constexpr Fill kClassFills[] = {Fill{kWhite}, Fill{Color{0, 1, 0}},
                                Fill{Color{0, 0.5, 1}, Color{0.2, 0.8, 1}},
                                Fill{Color{0.5, 0, 0.42}, Color{0.78, 0.18, 0.7}},
                                Fill{Color{0.47, 0.117, 0}, Color{0.75, 0.4, 0.18}}};

constexpr Millis kPauseOnAnvil = 200;
constexpr Millis kPauseBeforeVerdict = 1000;

// What one strike reveals.
struct RevealLine {
    std::string text;
    SocketShape shape = SocketShape::None;
    bool special = false;
};

// Lists the lines in the order in which the blows reveal them: the options above zero, then one
// line for each entry of `j_limit`, then the special. An item with two options, one socket and no
// special gives three lines, and one with nothing to tell gives none.
std::vector<RevealLine> revealLines(const Game& game, const Item& item, const ForgingTexts& ids) {
    const Texts& texts = game.texts;
    const std::pair<std::string, int> options[] = {{texts(ids.fatal), item.fatal},
                                                   {texts(ids.cri), item.cri},
                                                   {texts(ids.dodge), item.dodge},
                                                   {"HP +", item.hp},
                                                   {"MP +", item.mp},
                                                   {texts(ids.att), item.att},
                                                   {texts(ids.odef), item.odef},
                                                   {texts(ids.acp), item.acp},
                                                   {texts(ids.hit), item.hit}};
    std::vector<RevealLine> lines;
    for (const auto& [label, value] : options) {
        if (value > 0) {
            lines.push_back({.text = label + std::to_string(value)});
        }
    }
    for (const SocketShape shape : item.j_limit) {
        lines.push_back({.text = texts(ids.socket), .shape = shape});
    }
    const ItemSpecialSpec* special = game.data.specs.getItemSpecial(item.special);
    // A special of 0 means none, and one that the game data does not know is passed over without a
    // line.
    if (item.special != 0 && special != nullptr) {
        lines.push_back({.text = special->special_desc, .special = true});
    }
    return lines;
}

Words gaugeTitle(MainValue value, const ForgingTexts& texts) {
    // The order must match the codes of MainValue, which serve as the index.
    const Words titles[] = {texts.minDmg, texts.maxDmg, texts.def, "HP"};
    return titles[codeOf(value)];
}

class ForgingShow : public Modal {
public:
    // `options_` has to stay declared before `lines_`: members are initialised in that order, and
    // the lines are read from `options_` once the parameter has been moved into it.
    ForgingShow(Game& game, ForgingShowOptions options)
        : Modal(game, {.dim = 0.9F, .back = ModalOptions::Back::Ignored, .name = "forging_show"}),
          options_(std::move(options)),
          lines_(revealLines(game, options_.item, options_.texts)) {
        canvas().image("images/layer/forging_ground.png", kContentCenter);
        addItem();
        anvil_ = add<Anvil>(game, kStrikingPoint);
        addGauges();
        swing();
    }

private:
    int classIndex() const {
        // Class codes count from 1, so 1 to 5 become 0 to 4. A code outside that range takes the
        // nearest colour instead of reading past the array.
        return std::clamp<int>(codeOf(options_.item.item_class), 1, std::ssize(kClassFills)) - 1;
    }

    void addItem() {
        const Item& item = options_.item;
        const Fill& fill = kClassFills[classIndex()];
        const Canvas heading = canvas().group(kTitle);
        const auto title = heading.text(cardTitle(game_.texts, item), {},
                                        {.size = 28,
                                         .bold = true,
                                         .align = Align::Left,
                                         .fill = fill,
                                         .maxWidth = kTitleWidth});
        // The ground can only be sized once the text has been laid out. As the text runs to the
        // right from the group's origin, the middle of the ground lies half its width along: words
        // of 200 by 30 get a ground of 228 by 36, centred at 100.
        const Size words = title->size();
        heading
            .rect({words.width / 2, 0},
                  {words.width + 2 * kTitleMargin.width, words.height + kTitleMargin.height},
                  groundFor(fill), {.cornerRadius = 8, .strokeWidth = 2, .stroke = palette::kEdge})
            ->toBack();
        addFramedItem(canvas(), item.item_image, item.item_class, kPicture);
    }

    void addGauges() {
        // Moves the start left by half a pitch for each gauge after the first, which centres the
        // row: three gauges stand at 642, 782 and 922.
        Point at = kGauges - Point{kGaugePitch / 2, 0} * (std::ssize(options_.gauges) - 1);
        for (const QualityGauge& gauge : options_.gauges) {
            // The views are kept in the order of the gauges, because strikeGauges() pairs them by
            // index.
            gaugeViews_.push_back(add<GaugeView>(game_, at,
                                                 gaugeTitle(gauge.measures(), options_.texts),
                                                 gauge.range(), kClassFills[classIndex()]));
            at.x += kGaugePitch;
        }
    }

    void swing() {
        anvil_->swing();
        // Both timers run from the start of the swing. The blow at 200 ms settles `gaugesAtRest_`
        // and adds its line, and afterSwing() reads both at 500 ms, so the landing must stay the
        // earlier of the two.
        scope().after(Anvil::kLandsAfter, [this] {
            anvil_->land();
            revealNextLine();
            strikeGauges();
        });
        scope().after(Anvil::kSwingTime, [this] { afterSwing(); });
    }

    void afterSwing() {
        // Both conditions are needed: the gauges may come to rest while lines are left, and the
        // lines may run out while a gauge still rises. With no lines and no gauges a single blow
        // is enough.
        if (gaugesAtRest_ && shownLines_.size() == lines_.size()) {
            scope().after(kPauseBeforeVerdict, [this] { giveVerdict(); });
            return;
        }
        // With the 500 ms of the swing itself, one blow follows another after 500 + 200 + 600 =
        // 1300 ms.
        Timeline(scope())
            .wait(kPauseOnAnvil)
            .then([this] { anvil_->raise(); })
            .wait(Anvil::kRaiseTime)
            .then([this] { swing(); })
            .play();
    }

    void revealNextLine() {
        // Once the lines have run out, further blows serve the gauges alone.
        if (shownLines_.size() == lines_.size()) {
            return;
        }
        game_.sound.ePlay("Made_option");
        // The oldest line moves lowest. With two lines shown, the first goes to 196 + 5 + 94 = 295
        // and the second to 248, which frees 196 for the new one. The places are worked out from
        // the count and not from where the lines are now, so an unfinished slide adds no error.
        float y = kNewestLine.y + kGapUnderNewest + kLinePitch * shownLines_.size();
        for (const Canvas& earlier : shownLines_) {
            scope().tween(earlier, {.y = y, .time = 300, .ease = Ease::OutExpo});
            y -= kLinePitch;
        }
        // The new line has to be fetched before it is added to `shownLines_`, since the size of
        // that list is its index.
        const Canvas line = addLine(lines_[shownLines_.size()]);
        // With `from` set, 0.3 is where the scale starts, and the line springs up to its full
        // size.
        scope().tween(line, {.scale = 0.3F, .time = 600, .ease = Ease::OutElastic, .from = true});
        shownLines_.push_back(line);
    }

    Canvas addLine(const RevealLine& line) {
        const Canvas bubble = canvas().group(kNewestLine, "reveal_line");
        bubble.rect({}, kLineBox, kLineGround,
                    {.cornerRadius = 8, .strokeWidth = 1, .stroke = palette::kBlue});
        // Of the 180 of the box 160 are left between the insets. An icon sits against the right
        // inset and takes its side off the room for the words, but only if one was drawn.
        float room = kLineBox.width - 2 * kLineInset;
        if (addSocketIcon(bubble, line.shape, {(room - kSocketIconSide) / 2, 0})) {
            room -= kSocketIconSide;
        }
        const Point left{kLineInset - kLineBox.width / 2, 0};
        if (line.special) {
            // A whole sentence, which would be too small on one line.
            const TextOptions style{.size = kSpecialSize,
                                    .bold = true,
                                    .align = Align::Left,
                                    .fill = kSpecialColor,
                                    .width = room};
            // The sentence wraps within the room, and its height is then held to 36 of the box's
            // 40.
            limitHeight(*bubble.text(line.text, left, style), 0.9F * kLineBox.height);
        } else {
            bubble.text(line.text, left,
                        {.size = 20,
                         .bold = true,
                         .align = Align::Left,
                         .fill = palette::kBlueGradient,
                         .maxWidth = room});
        }
        return bubble;
    }

    void strikeGauges() {
        // Assumed until a gauge moves, so a blow that lifts even one of them calls for another
        // blow.
        gaugesAtRest_ = true;
        for (std::size_t index = 0; index < gaugeViews_.size(); ++index) {
            QualityGauge& gauge = options_.gauges[index];
            // For unit() between 0 and 1 the step lies between the least step and twice that,
            // drawn for each gauge separately. strike() works on the gauge in `options_` itself,
            // so the verdict later judges the gauges as the blows have left them.
            if (gauge.strike(options_.leastStep * (1 + game_.random.unit()))) {
                gaugeViews_[index]->riseTo(gauge);
                gaugesAtRest_ = false;
            }
        }
        if (!gaugesAtRest_) {
            game_.sound.ePlay("Made_gage_up");
        }
    }

    void giveVerdict() {
        const Quality quality = qualityOf(options_.gauges);
        // Set before the verdict is given its closer, so that closing the popup finds the callback
        // in place and reports this quality.
        onClose = [this, quality] { options_.onClosed(quality); };
        const ForgingTexts& texts = options_.texts;
        // Quality codes count from 1 and the remarks from 0.
        add<Verdict>(game_, quality, texts.smithName, texts.remarks[codeOf(quality) - 1], closer());
    }

    ForgingShowOptions options_;
    std::vector<RevealLine> lines_;
    std::vector<Canvas> shownLines_;
    Handle<Anvil> anvil_;
    std::vector<Handle<GaugeView>> gaugeViews_;
    bool gaugesAtRest_ = false;
};

}  // namespace

// The options move into the popup, which keeps the gauges and the callback for as long as the show
// runs.
void playForgingShow(Game& game, ForgingShowOptions options) {
    openPopup<ForgingShow>(game, std::move(options));
}

}  // namespace brimhold::items
