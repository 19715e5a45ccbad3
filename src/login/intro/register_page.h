// A new player chooses a name, may name the friend who recommended the game, and goes home.
#pragma once

#include "common/text/text_rules.h"
#include "engine/widgets/text_field.h"
#include "shell/page.h"

namespace brimhold::login {

class RegisterPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;
    void exit() override;

private:
    void addBackground();
    void heroNameInputPopup();
    void addHint();
    void confirmName();
    void makeHero(const std::string& name);
    void showResult(const std::string& name);
    void finish();

    TextRules nameRules() const;
    // After the message the player types on.
    void refuse(const Words& message);
    void giveFieldBack();
    bool isWindowsSimulator() const;

    WordFilter filter_;
    Canvas panel_;
    Handle<TextField> field_;
};

}  // namespace brimhold::login
