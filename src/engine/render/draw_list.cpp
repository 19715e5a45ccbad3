/*
 * Gathers a frame's geometry into two shared buffers and cuts it into batches. Each add call gets
 * a batch to write to, either the last one or a new one, and append() puts the vertices and
 * indices behind those already there. Since only the last batch grows, a batch's data lies in one
 * piece and the drawing order is kept.
 */
#include "engine/render/draw_list.h"

namespace brimhold {
namespace {

constexpr std::array kQuadIndices{0, 1, 2, 0, 2, 3};

// Written so that not-a-number gives 0.
std::uint8_t toByte(float channel) {
    // The half rounds to the nearest: 0.5 gives 127.5, then 128. Swapping the arguments of max
    // would let not-a-number through.
    return static_cast<std::uint8_t>(std::max(0.0F, std::min(channel, 1.0F)) * 255 + 0.5F);
}

}  // namespace

std::array<std::uint8_t, 4> toBytes(Color color) {
    return {toByte(color.r), toByte(color.g), toByte(color.b), toByte(color.a)};
}

void DrawList::reset(const Box& area) {
    clip_ = area;
    batches_.clear();
    keptReady_.clear();
    vertexCount_ = 0;
    indexCount_ = 0;
}

DrawList::Batch& DrawList::batchFor(const Material& material) {
    if (batches_.empty() || batches_.back().kind != Batch::Kind::Triangles ||
        batches_.back().material != material || batches_.back().clip != clip_) {
        batches_.push_back({Batch::Kind::Triangles, material, clip_, vertexCount_, indexCount_});
    }
    return batches_.back();
}

void DrawList::append(Batch& batch, std::span<const Vertex> vertices,
                      std::span<const int> indices) {
    // Growing to twice the need makes later growth rare.
    if (vertexCount_ + vertices.size() > vertices_.size()) {
        vertices_.resize(2 * (vertexCount_ + vertices.size()));
    }
    if (indexCount_ + indices.size() > indices_.size()) {
        indices_.resize(2 * (indexCount_ + indices.size()));
    }
    for (const Vertex& vertex : vertices) {
        vertices_[vertexCount_++] = vertex;
    }
    for (const int index : indices) {
        // A second quad in a batch gets the indices 4, 5, 6, 4, 6, 7, so the batch's count must
        // rise only after this loop.
        indices_[indexCount_++] = batch.vertexCount + index;
    }
    batch.vertexCount += static_cast<int>(vertices.size());
    batch.indexCount += static_cast<int>(indices.size());
}

void DrawList::addQuad(const Material& material, const std::array<Vertex, 4>& corners) {
    append(batchFor(material), corners, kQuadIndices);
}

void DrawList::addTriangles(const Material& material, std::span<const Vertex> vertices,
                            std::span<const int> indices) {
    append(batchFor(material), vertices, indices);
}

void DrawList::addMaskEdge(Batch::Kind edge, const Texture& mask,
                           const std::array<Vertex, 4>& corners) {
    batches_.push_back({edge, {.texture = &mask}, clip_, vertexCount_, indexCount_});
    append(batches_.back(), corners, kQuadIndices);
}

}  // namespace brimhold
