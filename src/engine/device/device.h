// What the game knows of the machine that it runs on, and the few things that it asks of it.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/random.h"
#include "engine/device/notifications.h"

namespace brimhold {

class DataFolder;
struct Settings;

// "ko_KR.UTF-8" gives "ko"; Chinese names its script only where the locale or the region
// does: "zh_TW" gives "zh-Hant", and "zh_CN" gives "zh". "C" and "" give "en".
std::string languageOfLocale(std::string_view locale);

class Device {
public:
    explicit Device(const Clock& clock) : notifications(clock) {}

    // Takes the language and the platform from the settings, and the id from the data folder. At
    // the first start the id is drawn and stored; throws StartupError if that fails, and when a
    // game's id has been lost. It comes from the system's random source, unless a run that is to
    // repeat gives its own.
    void identify(const Settings& settings, const DataFolder& folder,
                  std::optional<Random> random = {});

    // From now on addresses open in the browser and notifications show on the desktop.
    void useDesktop();

    // Such as "en", "ko", "ja", "zh-Hant".
    const std::string& language() const { return language_; }
    // 32 hexadecimal digits that last as long as the data folder.
    const std::string& id() const { return id_; }
    // Such as "Linux x86_64".
    static std::string model();
    // The version of the operating system.
    static std::string platformVersion();
    // Such as "x86_64".
    static std::string architecture();
    const std::string& platformName() const { return platform_; }

    // Opens an http or https address outside the game. Anything else is refused with false.
    bool openUrl(const std::string& url);
    const std::vector<std::string>& openedUrls() const { return openedUrls_; }

    // The program ends after the present frame.
    void requestExit() { exitRequested_ = true; }
    bool exitRequested() const { return exitRequested_; }

    DeviceNotifications notifications;

private:
    std::string language_ = "en";
    std::string id_;
    std::string platform_ = "Linux";
    std::vector<std::string> openedUrls_;
    bool onDesktop_ = false;
    bool exitRequested_ = false;
};

}  // namespace brimhold
