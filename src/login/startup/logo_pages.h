// What is shown before a login: cards, for three seconds each, and the China publisher's video.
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

class ChinaVideoPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;
    void exit() override;

private:
    Handle<Node> movie_;
};

// The advice on healthy play that the China edition has to show.
class HealthAdvicePage : public CardPage {
public:
    using CardPage::CardPage;
    void create() override;
};

}  // namespace brimhold::login
