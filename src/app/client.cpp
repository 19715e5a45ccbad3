/*
 * Builds the engine and the services, joins them through one Game of references, and takes them
 * apart again in a safe order. Parts holds them all as members, and the order in which these are
 * declared is the order in which they are built, so an initialiser may read only what stands above
 * it. The constructor of Client then does what needs the finished Game: desktop devices,
 * analytics, chat and the table of pages. Only after that may start() show anything. From then on
 * the owner steps the engine and asks finished() whether an exit has been requested.
 */
#include "app/client.h"

#include "app/debug_aids.h"
#include "app/page_list.h"
#include "core/random.h"
#include "core/storage/data_folder.h"
#include "engine/engine.h"
#include "login/device_ids.h"
#include "login/startup/splash.h"
#include "shell/analytics.h"
#include "shell/bridge/local_bridge.h"
#include "shell/env.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/local_data.h"
#include "shell/net/loading_overlay.h"
#include "shell/net/net.h"
#include "shell/net/remote_images.h"
#include "shell/net/session.h"
#include "shell/shell.h"
#include "social/chat/chat_ui.h"

namespace brimhold::app {
namespace {

// Returns the device it has just identified, so that this can be done in the middle of a member's
// initialiser. The device gets a generator only in a seeded run. The caller forks `random` in
// either case, so the shared sequence moves on equally.
const Device& identified(Device& device, const Settings& settings, const DataFolder& folder,
                         Random random, bool seeded) {
    device.identify(settings, folder, seeded ? std::optional(random.fork()) : std::nullopt);
    return device;
}

// Any setting other than "local" gives the plain Bridge. The local one derives its guest user from
// the device's id, so the device must have been identified before.
std::unique_ptr<Bridge> makeBridge(const Settings& settings, const Device& device,
                                   const DataFolder& folder) {
    if (settings.bridge == "local") {
        return std::make_unique<LocalBridge>(settings.market, login::guestUserId(device.id()),
                                             folder.accountLinkFile());
    }
    return std::make_unique<Bridge>();
}

}  // namespace

// The services get `game` before it is filled in, and only keep the reference.
struct Client::Parts {
    // Only the settings are moved out of `options`; the initialisers after it read other fields,
    // which are still intact.
    explicit Parts(ClientOptions options)
        : settings(std::move(options.settings)),
          folder(options.dataDir),
          seeded(options.seed.has_value()),
          random(options.seed.value_or(Random::freshSeed())),
          engine(options.screen) {}

    // Pages and widgets use the services until they are gone.
    ~Parts() {
        // This body runs before any member is destroyed, so pages and widgets still find every
        // service while they close. Left to the engine's own destructor, they would go after the
        // services, since the engine is declared above them.
        engine.pages.closeAll();
        engine.stage.removeChildren();
        engine.stage.freeRemoved();
    }

    const Settings settings;
    const DataFolder folder;
    const bool seeded;
    Random random;

    Engine engine;
    // Identifying the device and reading its id happen in this one initialiser. It needs the five
    // members above it, and `build` below needs the bridge for its market.
    const std::unique_ptr<Bridge> bridge = makeBridge(
        settings, identified(engine.device, settings, folder, random.fork(), seeded), folder);
    Build build{.market = bridge->getMarket(), .emulCheck = settings.simulator};
    Analytics analytics;

    Env env;
    Texts texts;
    LocalData localData{folder, settings.signingKeys()};
    Session session;
    Net net{game, engine.clock};
    LoadingOverlay loadingOverlay{game};
    RemoteImages remoteImages{game, engine.clock};
    Shell shell{game, engine};

    // Reads the bridge, the local data and the parts of the shell, so it has to stay below all
    // three, although several services above already refer to it.
    Game game{
        .engine = engine,
        .screen = engine.screen,
        .audio = engine.audio,
        .device = engine.device,
        .http = engine.http,
        .random = random,
        .settings = settings,
        .folder = folder,
        .build = build,
        .env = env,
        .texts = texts,
        .data = localData.data(),
        .localData = localData,
        .session = session,
        .net = net,
        .loadingOverlay = loadingOverlay,
        .remoteImages = remoteImages,
        .bridge = *bridge,
        .analytics = analytics,
        .shell = shell,
        .pageTable = shell.pageTable,
        .navigation = shell.navigation,
        .backKey = shell.backKey,
        .layers = shell.layers,
        .popups = shell.popups,
        .resources = shell.resources,
        .motion = shell.motion,
        .sound = shell.sound,
        .topBar = shell.topBar,
        .serverClock = shell.serverClock,
        .lifecycle = shell.lifecycle,
        .reminders = shell.reminders,
        .tutorial = shell.tutorial,
        .chat = shell.chat,
    };

    // Last, so that it is built with a complete Game and is the first member to be destroyed.
    social::ChatUi chatUi{game};
};

Client::Client(ClientOptions options) {
    // Copied out first, because `options` is moved away in the next statement.
    const bool onDesktop = options.onDesktop;
    parts_ = std::make_unique<Parts>(std::move(options));
    Parts& parts = *parts_;
    if (onDesktop) {
        parts.engine.audio.open();
        parts.engine.device.useDesktop();
    }
    parts.analytics.init({.simulator = parts.build.emulCheck});
    parts.shell.chat.followSession();
    // Has to be done before start(), which leads to the first page.
    registerAllPages(parts.shell.pageTable);
}

// Defined here, where Parts is complete; the unique_ptr could not delete it in the header.
Client::~Client() = default;

void Client::start() {
    if (parts_->build.emulCheck) {
        showDebugAids(parts_->game);
    }
    login::startWithSplash(parts_->game);
}

bool Client::finished() const {
    return parts_->engine.device.exitRequested();
}

Engine& Client::engine() {
    return parts_->engine;
}

Game& Client::game() {
    return parts_->game;
}

}  // namespace brimhold::app
