// The smith's offers of random gear, to be bought one or ten at a time.
#pragma once

#include "items/draw/api.h"
#include "shell/page.h"

namespace brimhold::items {

class DrawPage : public Page {
public:
    using Page::Page;

    void create() override;

private:
    void showOffers(std::vector<DrawOffer> offers);
    void buy(const DrawOffer& offer, DrawSize size);
    void draw(int g_idx, DrawSize size);
    void forge(const SingleDraw& drawn);
    void openCard(const Item& item);
    void list(const TenDraws& drawn);
};

}  // namespace brimhold::items
