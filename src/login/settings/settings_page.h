// The settings overlay: music, sound and notifications, the account, and the client's version.
#pragma once

#include "shell/page.h"

namespace brimhold::login {

class SettingsPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;

private:
    // Two pictures in one place, of which the setting shows one.
    struct Toggle {
        std::function<bool()> isOn;
        Handle<Image> on;
        Handle<Image> off;
    };

    Canvas addToggle(const std::string& name, Point position, const Words& label,
                     std::function<bool()> isOn, std::function<void(bool)> switchTo);
    void addToggles();
    void addButtons();
    void addIdentity();
    void showToggles();
    void saveAndShow();

    void switchMusic(bool on);
    void switchNotifications(bool on);
    void allowMessages(bool allow);
    void openPlatform();
    void askToLogOut();
    void askToChangeServer();
    void leaveAccount();

    Canvas window_;
    std::vector<Toggle> toggles_;
};

}  // namespace brimhold::login
