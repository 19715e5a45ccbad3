// The services that a page can reach. Include the header of each one that you use.
#pragma once

namespace brimhold {

class Analytics;
class Audio;
class BackKey;
class Bridge;
class Chat;
class DataFolder;
class Device;
class Engine;
class Http;
class Layers;
class Lifecycle;
class LoadingOverlay;
class LocalData;
class Motion;
class Navigation;
class Net;
class Reminders;
class PageTable;
class PlayerData;
class Popups;
class Random;
class RemoteImages;
class Resources;
class ServerClock;
class Shell;
class Sound;
class Texts;
class TopBar;
class Tutorial;
struct Build;
struct Env;
struct Screen;
struct Session;
struct Settings;

struct Game {
    // The platform.
    Engine& engine;            // engine/engine.h
    const Screen& screen;      // engine/screen.h
    Audio& audio;              // engine/audio/audio.h
    Device& device;            // engine/device/device.h
    Http& http;                // engine/net/http.h
    Random& random;            // core/random.h
    const Settings& settings;  // core/settings.h
    const DataFolder& folder;  // core/storage/data_folder.h

    // The player and the server.
    const Build& build;              // shell/build.h
    Env& env;                        // shell/env.h
    Texts& texts;                    // shell/language/texts.h
    PlayerData& data;                // data/player_data.h
    LocalData& localData;            // shell/local_data.h
    Session& session;                // shell/net/session.h
    Net& net;                        // shell/net/net.h
    LoadingOverlay& loadingOverlay;  // shell/net/loading_overlay.h
    RemoteImages& remoteImages;      // shell/net/remote_images.h
    Bridge& bridge;                  // shell/bridge/bridge.h
    Analytics& analytics;            // shell/analytics.h

    // The shell and the services that it owns.
    Shell& shell;              // shell/shell.h
    PageTable& pageTable;      // shell/navigation/page_table.h
    Navigation& navigation;    // shell/navigation/navigation.h
    BackKey& backKey;          // shell/navigation/back_key.h
    Layers& layers;            // shell/navigation/layers.h
    Popups& popups;            // shell/popups/popups.h
    Resources& resources;      // shell/toolkit/resources.h
    Motion& motion;            // shell/toolkit/motion.h
    Sound& sound;              // shell/sound/sound.h
    TopBar& topBar;            // shell/top_bar/top_bar.h
    ServerClock& serverClock;  // shell/time/server_clock.h
    Lifecycle& lifecycle;      // shell/lifecycle/lifecycle.h
    Reminders& reminders;      // shell/lifecycle/reminders.h
    Tutorial& tutorial;        // shell/tutorial/tutorial.h
    Chat& chat;                // shell/chat/chat.h
};

}  // namespace brimhold
