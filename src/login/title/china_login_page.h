// The login of the China edition: the messenger edition's, with the China platform's sign-in, no
// version check, and notices before the login request.
#pragma once

#include "login/title/messenger_login_page.h"

namespace brimhold::login {

class ChinaLoginPage : public MessengerLoginPage {
public:
    explicit ChinaLoginPage(Game& game);

private:
    std::string deviceId() const override;
    bool hasDevelopmentServer() const override { return false; }
    Words guestWarning() const override;
    void notSignedIn() override;
    Handle<Node> makeLoginButton(Point position) override;
    void loginAnswered(const BridgeEvent& event) override;
    void loginCancelled() override { platformLogin(); }
    void resumedDuringLogin() override {}
    void versionCheck() override { goGetImage(); }
    void artIsThere() override;

    void tokenLogin(const std::string& token);

    bool noticesRead_ = false;
};

}  // namespace brimhold::login
