// The login of the messenger edition: the player signs in to the messenger, or asks to play as a
// guest, before the start button shows; the check comes after it. No page of this build opens it.
#pragma once

#include "login/title/login_page.h"
#include "shell/bridge/bridge.h"

namespace brimhold::login {

class MessengerLoginPage : public LoginPage {
public:
    explicit MessengerLoginPage(Game& game);

    void enter() override;

protected:
    MessengerLoginPage(Game& game, std::string version);

    // Where the China edition differs.
    virtual std::string deviceId() const;
    virtual Words guestWarning() const;
    virtual void notSignedIn();
    virtual Handle<Node> makeLoginButton(Point position);
    virtual void loginAnswered(const BridgeEvent& event) { afterPlatformLogin(event); }
    virtual void loginCancelled() {}
    virtual void resumedDuringLogin();
    virtual void artIsThere();
    void versionCheck() override;

    void showLoginButton();
    void platformLogin();
    void afterPlatformLogin(const BridgeEvent& event);
    void goGetImage();

private:
    void startTapped() override { imageCheck(); }
    void guestTapped() override;
    DeviceIds deviceIds() const override;

    void checkRuvozSession();
    void signedIn(const BridgeEvent& event);
    void askToPlayAsGuest();
    void allReady();
    void offerUpdate(const Update& update);

    Handle<Node> loginButton_;
    bool allReadyState_ = false;
    bool ruvozLoginProgress_ = false;
    bool signedIn_ = false;
};

}  // namespace brimhold::login
