// What the tests of the login pages share.
#pragma once

#include <gmock/gmock.h>

#include "engine/engine.h"
#include "shell/bridge/local_bridge.h"
#include "shell/language/texts.h"
#include "tests/support/game_test.h"
#include "texts/lib_net.h"

namespace brimhold::login {

inline constexpr const char* kCheckPath = "/game/test/getImageCheck";
inline constexpr const char* kLoginPath = "/game/login";
inline constexpr const char* kLoadPath = "/game/main/varn_init_new";

class LoginFixture : public GameTest {
protected:
    void startWithBridge(int market, drive::DriverOptions options = {}) {
        options.editSettings = [market, more = options.editSettings](Settings& settings) {
            settings.bridge = "local";
            settings.market = market;
            if (more) {
                more(settings);
            }
        };
        start(std::move(options));
    }

    LocalBridge& bridge() { return dynamic_cast<LocalBridge&>(game().bridge); }
    auto callsOf(const std::string& operation) {
        return std::ranges::count(bridge().calls(), operation);
    }

    // Lays these members over the server's next reply of that path.
    void answerWith(const std::string& path, const Json& members) {
        server().rewrite(path, [members](Json& reply) { reply.merge(members); });
    }

    // Makes the next check announce a newer build in every store.
    void announceUpdate(int level) {
        server().rewrite(kCheckPath, [level](Json& reply) {
            for (const std::string store : {"ios", "google", "tstore"}) {
                reply.edit("version")
                    .set(store + "_build", kBuildVer + 1)
                    .set(store + "_ver", "2.0");
                reply.edit("versionBlock").set(store + "BlockLevel", level);
            }
        });
    }

    // The pack may not be there yet when the waiting begins.
    void waitFor(TextId id) {
        driver().waitUntil(id.key, [&] {
            return driver().showsNode("message") && driver().showsText(game().texts(id));
        });
    }

    // Waits for the standard popup with that text, and answers it.
    void answer(TextId id, std::string_view button = "button_ok") {
        waitFor(id);
        driver().tap(button);
    }

    // Agrees to the download of art, if there is any.
    void reachStart() {
        driver().waitUntil("the start button", [this] {
            return driver().showsNode("start") || driver().canTap("button_cancel");
        });
        if (!driver().showsNode("start")) {
            answer(text::lib_net::kAskDownload);
            driver().waitNode("start");
        }
    }

    void pressStart() {
        reachStart();
        driver().tap("start");
    }
};

}  // namespace brimhold::login
