// One font file: it measures letters and makes their pictures.
#pragma once

#include <SDL_ttf.h>

#include <optional>
#include <string>
#include <unordered_map>

#include "engine/render/texture.h"

namespace brimhold {

// A file as memory. Letters are read in thousands of small pieces.
class MappedFile {
public:
    explicit MappedFile(const std::string& file);
    MappedFile(const MappedFile&) = delete;
    MappedFile& operator=(const MappedFile&) = delete;
    ~MappedFile();

    // Null when the file cannot be read.
    SDL_RWops* open() const;

private:
    void* start_ = nullptr;
    std::size_t size_ = 0;
};

class Face {
public:
    struct Picture {
        Pixels pixels;  // white, with `margin` clear pixels all round; empty for a blank
        Point corner;   // the top left one, seen from the pen
    };

    // A file that cannot be read gives a face without letters.
    Face(const std::string& file, int index, bool bold);
    Face(const Face&) = delete;
    Face& operator=(const Face&) = delete;
    ~Face();

    bool bold() const { return bold_; }
    // As a share of the font size; nothing when the face lacks the letter.
    std::optional<float> advance(char32_t code);
    Picture draw(char32_t code, int pixelSize, int margin);

private:
    bool resize(int pixelSize);

    MappedFile file_;
    bool bold_;
    TTF_Font* font_ = nullptr;
    int pixelSize_ = 0;
    std::unordered_map<char32_t, std::optional<float>> advances_;
};

}  // namespace brimhold
