#include "login/pages.h"

#include "login/intro/intro_clip_page.h"
#include "login/intro/register_page.h"
#include "login/settings/settings_page.h"
#include "login/startup/china_video_page.h"
#include "login/startup/language_page.h"
#include "login/startup/logo_pages.h"
#include "login/title/china_login_page.h"
#include "login/title/publisher_login_page.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/navigation/page_table.h"
#include "shell/routes/login.h"

namespace brimhold::login {
namespace {

// These pages come before a login, so a script that opens one leaves the running game first.
template <class PageType, class RouteType>
void addBeforeLogin(PageTable& table) {
    table.add<PageType>(RouteType{}, [](Game& game) { game.lifecycle.leaveFor(RouteType{}); });
}

}  // namespace

void registerPages(PageTable& table) {
    addBeforeLogin<PublisherLogoPage, route::Logo>(table);
    addBeforeLogin<StudioLogoPage, route::LogoTovik>(table);
    addBeforeLogin<LanguagePage, route::LanguageSet>(table);
    addBeforeLogin<PublisherLoginPage, route::LoginZell>(table);
    addBeforeLogin<IntroClipPage, route::IntroClip>(table);
    addBeforeLogin<RegisterPage, route::IntroRegister>(table);
    table.add<SettingsPage>(route::GameSetting{});

    addBeforeLogin<MessengerLoginPage, route::Login>(table);
    addBeforeLogin<ChinaVideoPage, route::LogoPellar>(table);
    addBeforeLogin<HealthAdvicePage, route::LogoCha>(table);
    addBeforeLogin<ChinaLoginPage, route::LoginCha>(table);
}

}  // namespace brimhold::login
