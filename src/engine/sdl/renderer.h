// Plays draw lists on an SDL renderer, and keeps the textures that they need on the graphics card.
#pragma once

#include <map>
#include <vector>

#include "engine/render/draw_list.h"
#include "engine/sdl/owned.h"

namespace brimhold {

class Renderer {
public:
    explicit Renderer(SDL_Renderer& sdl);

    // Onto the present target, which has that size in pixels.
    void play(const DrawList& list, SDL_Point targetSize);
    // Onto a picture of its own, which starts out in the colour `background`.
    Pixels capture(const DrawList& list, SDL_Point size, SDL_Color background);
    // For when the graphics card has lost its memory.
    void forgetTextures();

private:
    struct Upload {
        std::weak_ptr<const Texture> owner;
        Owned<SDL_Texture> texture;
        int version = -1;
        std::size_t bytes = 0;
        std::uint64_t lastUse = 0;
    };

    void place(std::span<const Vertex> vertices);
    // Gives the renderer all that the list shows or asks to be kept ready.
    void upload(const DrawList& list);
    SDL_Texture* uploaded(const Material& material) const;
    void store(const Material& material, const Pixels& pixels);
    void evict(std::size_t budget);
    void draw(const DrawList& list, const DrawList::Batch& batch, SDL_BlendMode blend);
    void beginMask(const DrawList& list, const DrawList::Batch& batch);
    void endMask(const DrawList& list, const DrawList::Batch& batch);
    void setClip(const Box& clip);

    SDL_Renderer* sdl_;
    bool wholePixels_ = false;
    // Those of the list being played, and what holds them if they had to move.
    std::span<const Vertex> vertices_;
    std::vector<Vertex> moved_;
    SDL_Point targetSize_{};
    std::uint64_t frame_ = 0;
    std::map<std::pair<const Texture*, Detail>, Upload> uploads_;
    // Masked nodes are drawn on a layer first: one for each depth of nesting.
    std::vector<Owned<SDL_Texture>> layers_;
    std::vector<SDL_Texture*> outerTargets_;
};

}  // namespace brimhold
