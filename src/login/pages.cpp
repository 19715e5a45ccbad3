/*
 * Fills the page table, pairing each route listed here with the page class that serves it. The
 * routes are built without arguments, so they carry no particular choice of parameters.
 */
#include "login/pages.h"

#include "login/intro/intro_clip_page.h"
#include "login/intro/register_page.h"
#include "login/settings/settings_page.h"
#include "login/startup/language_page.h"
#include "login/startup/logo_pages.h"
#include "login/title/china_login_page.h"
#include "login/title/publisher_login_page.h"
#include "shell/navigation/page_table.h"
#include "shell/routes/login.h"

namespace brimhold::login {

void registerPages(PageTable& table) {
    table.add<PublisherLogoPage>(route::Logo{});
    table.add<StudioLogoPage>(route::LogoTovik{});
    table.add<LanguagePage>(route::LanguageSet{});
    table.add<PublisherLoginPage>(route::LoginZell{});
    // IntroClipPage falls back to its first movie when a route names none, so the name may be left
    // out.
    table.add<IntroClipPage>(route::IntroClip{});
    table.add<RegisterPage>(route::IntroRegister{});
    table.add<SettingsPage>(route::GameSetting{});

    table.add<MessengerLoginPage>(route::Login{});
    table.add<ChinaVideoPage>(route::LogoPellar{});
    table.add<HealthAdvicePage>(route::LogoCha{});
    table.add<ChinaLoginPage>(route::LoginCha{});
}

}  // namespace brimhold::login
