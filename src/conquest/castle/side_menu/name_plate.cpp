/*
 * Shows one castle's coordinates and name beside a button that renames it. A rename runs from the
 * popup through the text rules to the request, and an accepted reply changes the record in the war
 * state first, then the label, then tells the owner through onRenamed_. setData has to come before
 * a rename, because the id it keeps is the one the request carries.
 */
#include "conquest/castle/side_menu/name_plate.h"

#include <fmt/core.h>

#include "common/text/text_check.h"
#include "common/widgets/name_field.h"
#include "conquest/castle/api.h"
#include "conquest/castle/popups/messages.h"
#include "shell/build.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;

constexpr Point kLabel{-18, 0};
constexpr float kLabelWidth = 226;
constexpr Point kEditButton{120, 0};

constexpr Point kRenameWindow{0, -102};  // From the middle of the screen.
constexpr Point kTitle{0, -70};
constexpr Point kNameBox{0, -8};
constexpr float kButtonRow = 66;

constexpr FaultMessages kMessages{.empty = words::kNameEmpty,
                                  .notAllowed = words::kNameNotAllowed,
                                  .loneJamo = words::kNameLoneJamo,
                                  .tooLong = words::kNameTooLong,
                                  .bannedWord = words::kNameBanned};

}  // namespace

NamePlate::NamePlate(Game& game, Point at, WarState& war, Action onRenamed)
    : Widget(game, at), war_(war), onRenamed_(std::move(onRenamed)) {
    canvas().image("images/castle/box_name.png");
    label_ = newShadowText(canvas(), "empty", kLabel,
                           {.size = text_size::kBody,
                            .bold = true,
                            .fill = palette::kGold,
                            .maxWidth = kLabelWidth,
                            .name = "castle_name"});
    canvas().imageButton("images/castle/button_rename.png", kEditButton,
                         [this] { openRenamePopup(); }, {.name = "rename"});
}

void NamePlate::setData(const Castle& castle) {
    ucc_idx_ = castle.ucc_idx;
    label_->setText(fmt::format("({},{}) {}", castle.ucc_x, castle.ucc_y, castle.ucc_name));
}

void NamePlate::openRenamePopup() {
    const auto popup = openModal(game_, {.dim = kCastleMenuDim, .name = "rename_popup"});
    const Canvas window = popup->window().group(kRenameWindow);
    window.image("images/castle/window_rename.png");
    // The field below takes its size and place from this image, so that the two stay aligned.
    const Size box = window.image("images/castle/box_name.png", kNameBox)->size();
    newShadowText(window, words::kRenameTitle, kTitle,
                  {.size = text_size::kHeading, .bold = true, .fill = palette::kGoldGradient});

    // The same rules limit the field and judge the text on submit. The lambda takes its own copy,
    // as this one ends with the method.
    const TextCheck check(game_, castleNameRules(game_.build.isPlatformMarket()), kMessages);
    const auto field = addNameField(
        window, {.position = kNameBox, .size = box, .fontSize = 16, .rules = check.rules()});
    field->focus();
    const auto submit = scope().guard([this, popup, field, check] {
        // Read before the popup closes, since the field is part of the popup's window.
        const std::string name = field->text();
        popup->close();
        if (check.checkGuildText(name)) {
            changeCastleName(name);
        }
    });
    addButtonPair(window, kButtonRow,
                  {words::kRenameOk, submit, words::kRenameCancel, popup->closer()});
}

void NamePlate::changeCastleName(const std::string& newName) {
    // The id is copied because setData may have put another castle on the plate by the time the
    // reply comes.
    const auto accept = [this, newName, ucc_idx = ucc_idx_](const api::CastleRenamed& reply) {
        // Looked up anew, as the castle can be gone by then; in that case the reply changes
        // nothing.
        if (Castle* castle = war_.castle(ucc_idx)) {
            // The name in the reply wins; the typed one serves when the reply has none.
            castle->ucc_name = reply.ucc_name.value_or(newName);
            setData(*castle);
            onRenamed_();
        }
    };
    const auto refuse = [this](const std::string& message) { commonMessagePopup(game_, message); };
    api::changeName(game_, scope(), ucc_idx_, newName, {accept, {.onRefused = refuse}});
}

}  // namespace brimhold::conquest
