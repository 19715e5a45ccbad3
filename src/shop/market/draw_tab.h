// A tab with two boxes to draw from: asking, paying, the shaking box and its opening.
#pragma once

#include "shell/toolkit/widget.h"
#include "shop/api.h"
#include "shop/market/shortage.h"

namespace brimhold::shop {

class DrawTab : public Widget {
public:
    struct Options {
        DrawOffers offers;
        bool freegacha = false;  // The next gold draw is free.
        Canvas popupLayer;
        ShowTab showTab;
        Action onFameDraw;
        std::function<void(DrawKind)> onOpened;
    };

    DrawTab(Game& game, Options options);

private:
    struct Chest {
        Handle<Image> closed;
        Handle<Image> open;
    };

    Chest addOffer(const Canvas& panel, const DrawOffer& offer);
    void addDrawButton(const Canvas& panel, const DrawOffer& offer, Draws draws);

    void ask(const DrawOffer& offer, Draws draws);
    void send(DrawKind kind, Draws draws);
    void shake(const Handle<Image>& box);
    void openBox(DrawKind kind, const std::vector<Prize>& prizes);
    void burst(const Image& box, std::string_view particle);
    void closeBoxes();
    Chest& chestOf(DrawKind kind) { return opensLeftBox(kind) ? left_ : right_; }

    Options options_;
    Chest left_;
    Chest right_;
    Handle<Group> freeButton_;
    Handle<Group> blocker_;
    Handle<Group> burst_;
    Task shaking_;
};

}  // namespace brimhold::shop
