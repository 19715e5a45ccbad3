// Tells the pictures among the downloads from what only bears their name: the sign-in page of a
// network, a server's error, or what a power cut left of a file.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>

namespace brimhold {

struct Game;

class DownloadedPictures {
public:
    explicit DownloadedPictures(Game& game) : game_(game) {}

    // Whether that picture is there and can be drawn. What cannot is deleted, so that it will be
    // downloaded again. A file is read once only, and then known by its size and time.
    bool has(std::string_view name);

private:
    std::filesystem::path record() const;
    void readRecord();
    void writeRecord() const;

    Game& game_;
    // The size and time of each file that was found to be a picture.
    std::map<std::string, std::string, std::less<>> known_;
    bool recordIsRead_ = false;
};

}  // namespace brimhold
