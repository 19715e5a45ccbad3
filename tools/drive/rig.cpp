#include "tools/drive/rig.h"

#include "app/client.h"
#include "core/machine_clock.h"
#include "core/numbers.h"
#include "engine/engine.h"
#include "engine/sdl/window.h"
#include "legacy/pages.h"
#include "proto/pages.h"
#include "shell/game.h"

namespace brimhold::drive {
namespace {

// Runs against the stand-in all start at the same moment: Wednesday, 10 June 2026, 12:00 UTC.
constexpr std::int64_t kFirstDate = 1'781'092'800;

// How long the chat server gets to answer before the clock goes on, in real time.
constexpr Millis kChatPatience = 50;

}  // namespace

// The order of the members matters here: the initialiser of root_ fills scratch_, so scratch_ has
// to be declared, and so constructed, before root_. The date from settableDate() stays only when a
// config is given; otherwise it is replaced below.
Driver::Rig::Rig(DriverOptions options)
    : options_(std::move(options)),
      random_(Random(options_.seed).fork()),
      errorListener_([this](log::Level level, std::string_view line) {
          if (level == log::Level::Error) {
              errors_.emplace_back(line);
          }
      }),
      root_(options_.dataDir.empty() ? scratch_.emplace().path() : options_.dataDir),
      date_(toInt64(settableDate())) {
    if (options_.config.empty()) {
        // A second run on the same folder goes on where the first one ended.
        date_ = parseInt64(files::read(dateFile()).value_or("")).value_or(kFirstDate);
        server_ = std::make_unique<standin::Server>(standin::ServerOptions{
            .dataDir = root_ / "standin", .account = options_.account, .seed = options_.seed});
        server_->setTime(date_);
    }
    // settings() asks the server for its config, so the server has to exist by now.
    startClient();
}

Driver::Rig::~Rig() {
    stopClient();
    if (server_ && !scratch_) {
        files::write(dateFile(), std::to_string(date_));
    }
}

// A language in the options wins over the one in the config, and "en" stands in when both are
// empty. The edit comes last, so it can change whatever was settled before it.
Settings Driver::Rig::settings() const {
    Settings settings = Settings::load(server_ ? server_->clientConfig() : options_.config);
    if (!options_.language.empty()) {
        settings.language = options_.language;
    } else if (settings.language.empty()) {
        settings.language = "en";
    }
    if (options_.editSettings) {
        options_.editSettings(settings);
    }
    return settings;
}

void Driver::Rig::startClient() {
    stopClient();
    client_ = std::make_unique<app::Client>(app::ClientOptions{
        .settings = settings(),
        .dataDir = root_ / "client",
        .screen = Screen::forWindow(options_.size),
        .seed = options_.seed,
    });
    proto::registerPages(client_->game().pageTable);
    legacy::registerPages(client_->game().pageTable);
    Engine& engine = client_->engine();
    engine.clock.setDate(static_cast<double>(date_));
    // Differences have to count from this client's own uptime. A value left by the client before
    // it would move the server by a wrong amount.
    servedUntil_ = toInt64(engine.clock.uptime());
    engine.saveImage = [this](const Node& node, const std::filesystem::path& file) {
        return window().saveImage(node, file);
    };
    client_->start();
}

void Driver::Rig::stopClient() {
    // This has to come before client_ is reset, since the entries are read from the living engine.
    missedByEarlierClients_ = missingContent();
    window_.reset();
    client_.reset();
}

Window& Driver::Rig::window() {
    if (!window_) {
        window_ =
            std::make_unique<Window>(DisplayOptions{.size = options_.size, .offscreen = true});
    }
    return *window_;
}

// The waiting comes before the frame, so that the frame finds the answers already there. Only the
// chat has a limit on its wait. A client that has finished is reported by throwing ClientEnded,
// before anything is touched.
void Driver::Rig::step() {
    if (client_->finished()) {
        throw ClientEnded();
    }
    Engine& engine = client_->engine();
    engine.http.waitUntilIdle();
    engine.tcp.waitUntilIdle(kChatPatience);
    engine.step();
    passTimeOn();
}

void Driver::Rig::skipTime(double seconds) {
    Engine& engine = client_->engine();
    engine.clock.passWithoutFrames(seconds);
    engine.device.notifications.poll();
    passTimeOn();
}

// Works in whole seconds: with servedUntil_ at 12 and an uptime of 15 the server moves by 3, and
// further frames within the same second leave it alone.
void Driver::Rig::passTimeOn() {
    const Clock& clock = client_->engine().clock;
    const std::int64_t uptime = toInt64(clock.uptime());
    // By the difference, so that a test may set the server's clock apart from the PC's.
    if (server_ && uptime != servedUntil_) {
        server_->advanceTime(uptime - servedUntil_);
    }
    servedUntil_ = uptime;
    date_ = toInt64(clock.settableDate());
}

std::set<std::string> Driver::Rig::missingContent() const {
    std::set<std::string> all = missedByEarlierClients_;
    if (client_) {
        const std::set<std::string>& entries = client_->engine().missing.entries();
        all.insert(entries.begin(), entries.end());
    }
    return all;
}

}  // namespace brimhold::drive
