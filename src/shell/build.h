// What is fixed for a whole run: the version, the store and the kind of device.
#pragma once

#include <string>

namespace brimhold {

// The build number. It goes out with every request and is compared with the stores' newest.
inline constexpr int kBuildVer = 150410001;

// Store and edition codes, as the bridge reports them.
namespace market {
inline constexpr int kMessengerIos = 1;
inline constexpr int kMessengerGoogle = 2;
inline constexpr int kMessengerTStore = 3;
inline constexpr int kGoogle = 4;
inline constexpr int kIos = 5;
inline constexpr int kFirstChina = 2000;
inline constexpr int kChinaToken = 3000;
inline constexpr int kNone = 4000;  // no bridge
}  // namespace market

struct Build {
    std::string marketVer = "1.0.0";  // the version that labels show
    int market = market::kNone;
    bool emulCheck = false;  // the development simulator
    bool gameReal = true;    // live servers rather than the development server
    bool showSkipButton = false;
    bool gachaVisible = false;

    // One of the publisher's own stores, as against China or a device without the bridge.
    bool isPlatformMarket() const { return market < market::kFirstChina; }
    bool isChinaEdition() const { return market >= market::kFirstChina && market < market::kNone; }
    bool shaderOn() const { return market != market::kIos; }
};

}  // namespace brimhold
