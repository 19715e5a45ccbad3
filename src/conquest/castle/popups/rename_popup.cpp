/*
 * Builds a modal window with a text field and an OK and Cancel pair, and hands the typed name to a
 * callback. One TextCheck supplies the field's rules and judges the finished text, so typing and
 * submitting follow the same limits. What becomes of an accepted name is up to the callback.
 */
#include "conquest/castle/popups/rename_popup.h"

#include "common/text/text_check.h"
#include "common/widgets/name_field.h"
#include "conquest/castle/popups/messages.h"
#include "conquest/castle/widgets/shadow_text.h"
#include "shell/build.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;

constexpr Point kWindow{0, -102};  // From the middle of the screen.
constexpr Point kTitle{0, -70};
constexpr Point kNameBox{0, -8};
constexpr float kButtonRow = 66;

constexpr FaultMessages kMessages{.empty = words::kNameEmpty,
                                  .notAllowed = words::kNameNotAllowed,
                                  .loneJamo = words::kNameLoneJamo,
                                  .tooLong = words::kNameTooLong,
                                  .bannedWord = words::kNameBanned};

}  // namespace

void newRenamePopup(Game& game, std::function<void(const std::string&)> rename) {
    const auto popup = openModal(game, {.dim = kCastleMenuDim, .name = "rename_popup"});
    const Canvas window = popup->window().group(kWindow);
    window.image("images/castle/window_rename.png");
    // The box picture's own size becomes the size of the field, so the two match even if the
    // picture changes.
    const Size box = window.image("images/castle/box_name.png", kNameBox)->size();
    newShadowText(window, words::kRenameTitle, kTitle,
                  {.size = text_size::kHeading, .bold = true, .fill = palette::kGoldGradient});

    const TextCheck check(game, castleNameRules(game.build.isPlatformMarket()), kMessages);
    const auto field = addNameField(
        window, {.position = kNameBox, .size = box, .fontSize = 16, .rules = check.rules()});
    field->focus();
    // This outlives the function, so it holds its own copies of the popup, the field and the
    // check.
    const auto submit = [popup, field, check, rename = std::move(rename)] {
        // The text is read before the close, since the field belongs to the popup's window.
        const std::string name = field->text();
        popup->close();
        if (check.checkGuildText(name)) {
            rename(name);
        }
    };
    addButtonPair(window, kButtonRow,
                  {words::kRenameOk, submit, words::kRenameCancel, popup->closer()});
}

}  // namespace brimhold::conquest
