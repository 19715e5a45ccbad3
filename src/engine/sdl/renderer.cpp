/*
 * Plays a draw list in three passes: upload() brings the needed textures to the graphics card,
 * place() settles where the vertices lie, and then the batches are drawn in order. A mask
 * redirects drawing to a layer, and its end cuts that layer and copies it onto the target that was
 * in use before. The stack of outer targets gives the depth of nesting, which also picks the
 * layer. Textures are kept between frames and dropped by age at the end of play(), so uploaded()
 * may only be called for materials that upload() has just seen.
 */
#include "engine/sdl/renderer.h"

#include <cmath>
#include <cstddef>
#include <utility>

#include "core/numbers.h"
#include "engine/render/side_by_side.h"

namespace brimhold {
namespace {

using Batch = DrawList::Batch;

// submit() hands our vertices to SDL by a plain cast, which holds only while both layouts agree.
static_assert(sizeof(Vertex) == sizeof(SDL_Vertex) &&
              offsetof(Vertex, color) == offsetof(SDL_Vertex, color) &&
              offsetof(Vertex, uv) == offsetof(SDL_Vertex, tex_coord));

// Beyond this, the textures that have rested longest leave the graphics card.
constexpr std::size_t kTextureBudget = std::size_t{72} << 20;
// It grows where needed, to leave this much beside what a frame asks to be kept ready.
constexpr std::size_t kRoomBesideKept = std::size_t{32} << 20;

// The result is new * source + old * target, for the colours and for alpha alike.
SDL_BlendMode customBlend(SDL_BlendFactor source, SDL_BlendFactor target) {
    return SDL_ComposeCustomBlendMode(source, target, SDL_BLENDOPERATION_ADD, source, target,
                                      SDL_BLENDOPERATION_ADD);
}

void submit(SDL_Renderer* sdl, SDL_Texture* texture, const Vertex* vertices, const DrawList& list,
            const Batch& batch) {
    // The vertex pointer already stands at the batch's first vertex, so the indices count from
    // there and not from the start of the list.
    SDL_RenderGeometry(sdl, texture, reinterpret_cast<const SDL_Vertex*>(vertices),
                       batch.vertexCount, list.indices().data() + batch.firstIndex,
                       batch.indexCount);
}

Owned<SDL_Texture> makeTarget(SDL_Renderer* sdl, SDL_Point size) {
    return Owned<SDL_Texture>(
        SDL_CreateTexture(sdl, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, size.x, size.y));
}

}  // namespace

Renderer::Renderer(SDL_Renderer& sdl) : sdl_(&sdl) {
    SDL_RendererInfo info{};
    wholePixels_ = SDL_GetRendererInfo(sdl_, &info) == 0 && (info.flags & SDL_RENDERER_SOFTWARE);
}

void Renderer::play(const DrawList& list, SDL_Point targetSize) {
    // Layers are as large as the target, so a new size makes them useless. They are made again
    // when a mask needs them.
    if (targetSize.x != targetSize_.x || targetSize.y != targetSize_.y) {
        targetSize_ = targetSize;
        layers_.clear();
    }
    // Counted up before upload(), so that whatever this frame uses carries the present number and
    // evict() leaves it alone.
    ++frame_;
    upload(list);
    place(list.vertices());
    for (const Batch& batch : list.batches()) {
        switch (batch.kind) {
            case Batch::Kind::Triangles:
                draw(list, batch,
                     batch.material.blend == Blend::Add ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
                break;
            case Batch::Kind::BeginMask:
                beginMask(list, batch);
                break;
            case Batch::Kind::EndMask:
                endMask(list, batch);
                break;
        }
    }
    // Otherwise the clip of the last batch would cut what is drawn next.
    SDL_RenderSetClipRect(sdl_, nullptr);
    std::size_t kept = 0;
    for (const Material& material : list.keptReady()) {
        kept += uploads_[{material.texture, material.detail}].bytes;
    }
    // With 30 MB kept ready the budget stays at 72 MB, as 30 + 32 is less; with 50 MB it grows to
    // 82 MB.
    evict(std::max(kTextureBudget, kept + kRoomBesideKept));
}

Pixels Renderer::capture(const DrawList& list, SDL_Point size, SDL_Color background) {
    const Owned<SDL_Texture> target = makeTarget(sdl_, size);
    if (!target || SDL_SetRenderTarget(sdl_, target.get()) != 0) {
        return {};
    }
    SDL_SetRenderDrawColor(sdl_, background.r, background.g, background.b, background.a);
    SDL_RenderClear(sdl_);
    play(list, size);
    Pixels pixels(size.x, size.y);
    // The pixels must be read while the texture is still the target.
    const int failed = SDL_RenderReadPixels(sdl_, nullptr, SDL_PIXELFORMAT_RGBA32,
                                            pixels.bytes.data(), size.x * 4);
    SDL_SetRenderTarget(sdl_, nullptr);
    return failed != 0 ? Pixels{} : pixels;
}

// With the entries gone, the next upload() finds each texture new and sends it again.
void Renderer::forgetTextures() {
    uploads_.clear();
    layers_.clear();
}

void Renderer::setClip(const Box& clip) {
    const int left = roundToInt(clip.left);
    const int top = roundToInt(clip.top);
    // An empty rectangle would switch clipping off.
    const SDL_Rect rect{left, top, std::max(roundToInt(clip.right) - left, 1),
                        std::max(roundToInt(clip.bottom) - top, 1)};
    SDL_RenderSetClipRect(sdl_, &rect);
}

void Renderer::draw(const DrawList& list, const Batch& batch, SDL_BlendMode blend) {
    SDL_Texture* texture = nullptr;
    if (batch.material.texture == nullptr) {
        // Without a texture SDL takes the blend mode from the renderer; with one, from the
        // texture.
        SDL_SetRenderDrawBlendMode(sdl_, blend);
    } else {
        texture = uploaded(batch.material);
        // The software renderer refuses the blend mode of masks: they then cut only to their box.
        if (texture == nullptr || SDL_SetTextureBlendMode(texture, blend) != 0) {
            return;
        }
    }
    setClip(batch.clip);
    submit(sdl_, texture, vertices_.data() + batch.firstVertex, list, batch);
}

void Renderer::beginMask(const DrawList& list, const Batch& batch) {
    // The number of open masks is the index of the layer wanted now. Layers stay for later masks
    // of the same depth, so one is made only when the nesting goes deeper than before.
    if (layers_.size() == outerTargets_.size()) {
        layers_.push_back(makeTarget(sdl_, targetSize_));
    }
    SDL_Texture* layer = layers_[outerTargets_.size()].get();
    outerTargets_.push_back(SDL_GetRenderTarget(sdl_));
    SDL_SetRenderTarget(sdl_, layer);

    // Only what lies under the mask is cleared, because only that is copied back.
    std::array<Vertex, 4> quad;
    // The corners come from vertices_, not from the list, because place() may have moved them. A
    // mask's batch starts with the four corners of its quad.
    std::ranges::copy(vertices_.subspan(batch.firstVertex, quad.size()), quad.begin());
    for (Vertex& corner : quad) {
        corner.color = {};
    }
    setClip(batch.clip);
    // Clear vertices would change nothing if they were blended; without blending they overwrite
    // the layer.
    SDL_SetRenderDrawBlendMode(sdl_, SDL_BLENDMODE_NONE);
    submit(sdl_, nullptr, quad.data(), list, batch);
}

void Renderer::endMask(const DrawList& list, const Batch& batch) {
    // Keeps of the layer only as much as the mask's alpha says: where that is half, colour and
    // alpha are both halved.
    draw(list, batch, customBlend(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA));
    SDL_SetRenderTarget(sdl_, outerTargets_.back());
    outerTargets_.pop_back();

    // The layer's colours are already multiplied by alpha.
    SDL_Texture* layer = layers_[outerTargets_.size()].get();
    const auto over = customBlend(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
    if (SDL_SetTextureBlendMode(layer, over) != 0) {
        SDL_SetTextureBlendMode(layer, SDL_BLENDMODE_BLEND);
    }
    std::array<Vertex, 4> quad;
    std::ranges::copy(vertices_.subspan(batch.firstVertex, quad.size()), quad.begin());
    // SDL takes no texture coordinates beyond the layer, so the corners move onto it.
    const Size size{targetSize_.x, targetSize_.y};
    for (Vertex& corner : quad) {
        corner.position = {std::clamp(corner.position.x, 0.0F, size.width),
                           std::clamp(corner.position.y, 0.0F, size.height)};
        // On a layer 1920 wide, a corner at x = 480 gets u = 0.25, so each pixel lands where it
        // was drawn.
        corner.uv = {corner.position.x / size.width, corner.position.y / size.height};
    }
    setClip(batch.clip);
    submit(sdl_, layer, quad.data(), list, batch);
}

void Renderer::upload(const DrawList& list) {
    std::vector<Material> unread;
    const auto want = [&](const Material& material) {
        if (material.texture == nullptr) {
            return;
        }
        const Texture& texture = *material.texture;
        Upload& upload = uploads_[{&texture, material.detail}];
        // A freed texture's address can be given to a new one. The expired owner reveals that, and
        // the entry starts afresh with version -1.
        if (upload.owner.expired()) {
            upload = {.owner = texture.weak_from_this()};
        }
        upload.lastUse = frame_;
        // The version is noted at once, so a material that occurs in many batches is sent or read
        // once. One that cannot be read is not tried again in the next frame either.
        if (std::exchange(upload.version, texture.version()) == texture.version()) {
            return;
        }
        // Textures without pixels in memory are gathered first and then read together.
        if (texture.pixels().empty()) {
            unread.push_back(material);
        } else {
            store(material, texture.pixels());
        }
    };
    for (const Batch& batch : list.batches()) {
        want(batch.material);
    }
    std::ranges::for_each(list.keptReady(), want);
    readSideBySide(std::move(unread), [this](const Material& material, const Pixels& pixels) {
        store(material, pixels);
    });
}

// SDL's software renderer cuts off the fractions of a rectangle's place and of its size, each for
// itself. Between neighbours that leaves a gap.
void Renderer::place(std::span<const Vertex> vertices) {
    vertices_ = vertices;
    if (wholePixels_) {
        moved_.assign(vertices.begin(), vertices.end());
        for (Vertex& vertex : moved_) {
            vertex.position = {std::round(vertex.position.x), std::round(vertex.position.y)};
        }
        vertices_ = moved_;
    }
}

// Null when the picture could not be read; draw() then skips the batch.
SDL_Texture* Renderer::uploaded(const Material& material) const {
    return uploads_.at({material.texture, material.detail}).texture.get();
}

void Renderer::store(const Material& material, const Pixels& pixels) {
    if (pixels.empty()) {
        return;
    }
    Upload& upload = uploads_[{material.texture, material.detail}];
    if (upload.bytes != pixels.bytes.size()) {
        upload.texture.reset(SDL_CreateTexture(
            sdl_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, pixels.width, pixels.height));
        upload.bytes = pixels.bytes.size();
        SDL_SetTextureScaleMode(upload.texture.get(), SDL_ScaleModeLinear);
    }
    SDL_UpdateTexture(upload.texture.get(), nullptr, pixels.bytes.data(), pixels.width * 4);
}

void Renderer::evict(std::size_t budget) {
    // Textures that nobody owns any more go first, whatever the budget.
    std::erase_if(uploads_, [](const auto& entry) { return entry.second.owner.expired(); });
    std::size_t total = 0;
    for (const auto& [key, upload] : uploads_) {
        total += upload.bytes;
    }
    while (total > budget) {
        const auto oldest = std::ranges::min_element(
            uploads_, {}, [](const auto& entry) { return entry.second.lastUse; });
        // The oldest entry belongs to this frame, so all the rest do too. The total may then stay
        // above the budget.
        if (oldest->second.lastUse == frame_) {
            break;
        }
        total -= oldest->second.bytes;
        uploads_.erase(oldest);
    }
}

}  // namespace brimhold
