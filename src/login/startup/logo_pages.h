// The cards that are shown for three seconds on white before a login.
#pragma once

#include "shell/page.h"
#include "shell/routes/route.h"

namespace brimhold::login {

class CardPage : public Page {
public:
    using Page::Page;

protected:
    enum class Touches { Ignored, Shorten };

    // The group to draw on, with its origin in the middle. It fades away, and then `next` opens.
    Canvas addCard(Route next, Touches touches);

private:
    Task fade_;
};

class PublisherLogoPage : public CardPage {
public:
    using CardPage::CardPage;
    void create() override;
};

class StudioLogoPage : public CardPage {
public:
    using CardPage::CardPage;
    void create() override;
};

// The advice on healthy play that the China edition has to show.
class HealthAdvicePage : public CardPage {
public:
    using CardPage::CardPage;
    void create() override;
};

}  // namespace brimhold::login
