// One frame as batches of triangles. Nodes fill it, and a renderer plays it.
#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/display/node.h"
#include "engine/render/texture.h"

namespace brimhold {

struct Vertex {
    Point position;
    std::array<std::uint8_t, 4> color;
    Point uv;
};

std::array<std::uint8_t, 4> toBytes(Color color);

// What triangles are drawn with. No texture means plain colour.
struct Material {
    const Texture* texture = nullptr;
    Detail detail = Detail::Full;
    Blend blend = Blend::Normal;

    bool operator==(const Material&) const = default;
};

class DrawList {
public:
    struct Batch {
        // The batches between BeginMask and EndMask show only through the quad that both carry.
        enum class Kind : std::uint8_t { Triangles, BeginMask, EndMask };

        Kind kind;
        Material material;
        Box clip;
        std::size_t firstVertex;
        std::size_t firstIndex;
        // Indices count from the batch's first vertex.
        int vertexCount = 0;
        int indexCount = 0;
    };

    // Starts a frame of which `area` shows. Positions are in the target's pixels.
    void reset(const Box& area);

    // Corners run top left, top right, bottom right, bottom left.
    void addQuad(const Material& material, const std::array<Vertex, 4>& corners);
    void addTriangles(const Material& material, std::span<const Vertex> vertices,
                      std::span<const int> indices);
    void addMaskEdge(Batch::Kind edge, const Texture& mask, const std::array<Vertex, 4>& corners);
    // Asks the renderer to have a texture at hand, though the frame does not show it.
    void keepReady(const Material& material) { keptReady_.push_back(material); }

    const Box& clip() const { return clip_; }
    void setClip(const Box& clip) { clip_ = clip; }
    bool shows(const Box& box) const { return !clip_.intersected(box).empty(); }

    std::span<const Batch> batches() const { return batches_; }
    std::span<const Material> keptReady() const { return keptReady_; }
    std::span<const Vertex> vertices() const { return {vertices_.data(), vertexCount_}; }
    std::span<const int> indices() const { return {indices_.data(), indexCount_}; }

private:
    Batch& batchFor(const Material& material);
    void append(Batch& batch, std::span<const Vertex> vertices, std::span<const int> indices);

    Box clip_;
    std::vector<Batch> batches_;
    std::vector<Material> keptReady_;
    // Both keep their size from frame to frame; the counts say how much is in use.
    std::vector<Vertex> vertices_;
    std::vector<int> indices_;
    std::size_t vertexCount_ = 0;
    std::size_t indexCount_ = 0;
};

}  // namespace brimhold
