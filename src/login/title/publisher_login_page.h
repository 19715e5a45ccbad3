// The login of the publisher's edition: first the version and art check, then the start button,
// which signs in to the platform or, without a bridge, as the device's guest.
#pragma once

#include "login/title/login_page.h"

namespace brimhold::login {

class PublisherLoginPage : public LoginPage {
public:
    explicit PublisherLoginPage(Game& game);

    void enter() override;

private:
    void startTapped() override;
    void versionCheck() override;
    DeviceIds deviceIds() const override;

    void startPlatform();
    void offerUpdate(const Update& update);
    void goGetImage();
    void downloadArt();
    void askToQuit();
};

}  // namespace brimhold::login
