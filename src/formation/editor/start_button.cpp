/*
 * Builds the controls that start a battle: either one large button, with or without a price, or a
 * ticket panel above two small buttons for sweeping and starting. The functions keep no state.
 * They add nodes to the given parent, hand the actions over to the buttons and return handles,
 * through which the caller can go on changing what was built.
 */
#include "formation/editor/start_button.h"

#include "texts/battle_position.h"

namespace brimhold::formation {
namespace {

namespace words = text::battle_position;

constexpr Point kTicketPanel{866, 502};
constexpr Point kSweepButton{866, 546};
constexpr Point kSmallStartButton{866, 596};

// From the middle of the ticket panel.
constexpr Point kTicketLabel{-70, 0};
constexpr Point kTicketIcon{12, 0};
constexpr Point kTicketCount{70, 0};
// The label runs from -70 to -8 at most and the count from 30 to 70, which leaves room for the
// icon at 12.
constexpr float kTicketLabelWidth = 62;
constexpr float kTicketCountWidth = 40;

ButtonPrice priceTag(const Price& cost, ButtonPrice::Place place) {
    // Any currency other than Bp gets the Ap icon.
    return {.icon = cost.currency == Currency::Bp ? ButtonPrice::Icon::Bp : ButtonPrice::Icon::Ap,
            .text = cost.amount,
            .size = 22,
            .align = place};
}

ButtonLabel smallButton(std::string face, const Words& label, const Price& cost) {
    return {.face = std::move(face),
            .text = label,
            .align = ButtonLabel::Place::Left,
            .price = priceTag(cost, ButtonPrice::Place::Right)};
}

}  // namespace

Handle<Node> addLargeStartButton(const Canvas& parent, const Words& label,
                                 std::optional<Price> cost, Action start, Point at) {
    ButtonLabel look{.face = "button_127x87_green", .text = label, .size = 30};
    // Without a cost the label keeps its default place; with one it moves up to make room for the
    // price below it.
    if (cost) {
        look.align = ButtonLabel::Place::Up;
        look.price = priceTag(*cost, ButtonPrice::Place::Down);
    }
    return parent.labelledButton(look, at, std::move(start), {.name = "start"});
}

SweepControls addSweepControls(const Canvas& parent, const Price& cost, Action sweep,
                               Action start) {
    const Canvas panel = parent.group(kTicketPanel);
    panel.image("images/icon/box_ticket_count.png");
    panel.text(
        words::kTickets, kTicketLabel,
        {.size = 18, .align = Align::Left, .fill = palette::kCream, .maxWidth = kTicketLabelWidth});
    panel.image("images/icon/icon_ticket_clear_small.png", kTicketIcon);
    // Starts blank: the count is not known here, so the caller has to write it through the
    // returned handle.
    const auto tickets = panel.text("", kTicketCount,
                                    {.size = 21,
                                     .bold = true,
                                     .align = Align::Right,
                                     .maxWidth = kTicketCountWidth,
                                     .name = "tickets"});

    // Sweeping and starting show the same cost, and only their actions and faces differ.
    parent.labelledButton(smallButton("button_157x43_orange", words::kSweep, cost), kSweepButton,
                          std::move(sweep), {.name = "sweep"});
    return {.tickets = tickets,
            .start = parent.labelledButton(smallButton("button_157x43_green", words::kStart, cost),
                                           kSmallStartButton, std::move(start), {.name = "start"})};
}

}  // namespace brimhold::formation
