// Chooses the language, gets its pack, and puts every service back to its start for the login.
// No pack is loaded yet, so the few words on this page are fixed.
#pragma once

#include "shell/language/language_pack.h"
#include "shell/page.h"

namespace brimhold {
struct HttpProgress;
}

namespace brimhold::login {

class LanguagePage : public Page {
public:
    explicit LanguagePage(Game& game);

    void create() override;
    void enter() override;

private:
    void wipeAfterChange(const std::string& deviceLanguage);
    void chooseFonts();
    void addProgress();
    void downloadScript();
    void showProgress(const HttpProgress& progress);
    void offerRetry(const std::string& question);
    void goToLogin();

    LanguagePack pack_;
    Handle<Image> bar_;
    Handle<Text> percent_;
};

}  // namespace brimhold::login
