// The settings file: which servers the client talks to, their secrets, and what device it plays.
#pragma once

#include <filesystem>
#include <string>

#include "core/storage/signed_files.h"

namespace brimhold {

struct Settings {
    // Addresses. The second game server and the development server default to the first.
    std::string game_server_url;
    std::string game_server_2_url;
    std::string dev_server_url;
    std::string content_server_url;
    // Leads to the stores' pages of the game. It defaults to the content server.
    std::string link_server_url;

    // Shared with the server. The cipher key has 32 characters.
    std::string request_salt;
    std::string reply_salt;
    std::string cipher_key;

    // The constants of the signed files.
    std::string file_name_prefix = "brim:unc/";
    std::string file_name_suffix = "/hold#1";
    std::string file_content_salt = "k7!Varn~e2Qz";

    // The shipped pictures, sounds and videos. In the file it may be relative to the file.
    std::filesystem::path resource_dir;

    // What the device reports.
    // Such as "en", "ko", "ja" or "zh-Hant"; empty to follow the user's locale.
    std::string language;
    std::string platform = "Linux";
    bool simulator = false;
    // "none" or "local".
    std::string bridge = "none";
    int market = 4000;

    // Of an analytics service. Only the dormant relay reads it.
    std::string analytics_key;

    // Shows the icon on the home page that leads to the conquest war.
    bool show_war = false;

    // Throws StartupError when the file is missing or malformed, or lacks a needed key.
    static Settings load(const std::filesystem::path& file);
    // $XDG_CONFIG_HOME/brimhold/client.toml
    static std::filesystem::path defaultFile();

    // The text of a file that load() reads back.
    std::string toToml() const;

    SigningKeys signingKeys() const {
        return {file_name_prefix, file_name_suffix, file_content_salt};
    }
};

}  // namespace brimhold
