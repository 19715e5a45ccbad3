#include "conquest/castle/side_menu/name_plate.h"

#include <fmt/core.h>

#include "conquest/castle/api.h"
#include "conquest/castle/popups/messages.h"
#include "conquest/castle/popups/rename_popup.h"
#include "shell/toolkit/text_styles.h"

namespace brimhold::conquest {
namespace {

constexpr Point kLabel{-18, 0};
constexpr float kLabelWidth = 226;
constexpr Point kEditButton{120, 0};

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
    const auto edit = [this] {
        newRenamePopup(game_,
                       scope().guard([this](const std::string& name) { changeCastleName(name); }));
    };
    canvas().imageButton("images/castle/button_rename.png", kEditButton, edit, {.name = "rename"});
}

void NamePlate::setData(const Castle& castle) {
    ucc_idx_ = castle.ucc_idx;
    label_->setText(fmt::format("({},{}) {}", castle.ucc_x, castle.ucc_y, castle.ucc_name));
}

void NamePlate::changeCastleName(const std::string& newName) {
    const auto receive = [this, newName, ucc_idx = ucc_idx_](const api::CastleRenamed& reply) {
        Castle* castle = war_.castle(ucc_idx);
        if (reply.error == false && castle != nullptr) {
            castle->ucc_name = reply.ucc_name.value_or(newName);
            setData(*castle);
            onRenamed_();
        } else {
            commonMessagePopup(game_, reply.msg);
        }
    };
    api::changeName(game_, scope(), ucc_idx_, newName, receive);
}

}  // namespace brimhold::conquest
