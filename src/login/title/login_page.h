// What the login pages of all editions share: the title screen, a fresh session, the check, the
// login request and the way to the home page. An edition decides how the player signs in.
#pragma once

#include "login/api.h"
#include "login/title/title_screen.h"
#include "shell/page.h"

namespace brimhold::login {

class LoginPage : public Page {
public:
    void create() override;
    void enter() override;
    void exit() override;

protected:
    struct Edition {
        std::string suffix;   // of the pictures of words
        std::string version;  // as the legal line and the update popups give it
        bool fadesToIntro = false;
        bool gameServices = false;  // signs in to the platform's game services after loading
    };

    LoginPage(Game& game, Edition edition) : Page(game), edition_(std::move(edition)) {}

    virtual void startTapped() = 0;
    virtual void guestTapped() {}
    // imageCheck() has got the newest versions and the art list, and check() holds them.
    virtual void versionCheck() = 0;
    virtual DeviceIds deviceIds() const = 0;
    virtual bool hasDevelopmentServer() const { return true; }

    // Asks until it gets an answer.
    void imageCheck();
    const ImageCheckReply& check() const { return check_; }
    // `then` runs at once, or when the player has read the warning.
    void warnOfLowStorage(const Action& then);
    std::string updateMessage(const Update& update) const;

    void enterGame();
    // After any setback the player can press the start button again.
    void readyAgain();

    TitleScreen& title() const { return *title_; }

private:
    void selectServer(int number);
    void routeReply(const LoginReply& reply);
    void showBlockedAccount(const LoginReply& reply);
    void welcomeBack(const LoginReply& reply);
    void loadPlayer();

    Edition edition_;
    ImageCheckReply check_;
    Handle<TitleScreen> title_;
    bool entering_ = false;
};

// Signs in to the platform's game services, if there are any, and opens the home page.
void enterHome(Game& game, Scope& scope, Millis fadeTime);

}  // namespace brimhold::login
