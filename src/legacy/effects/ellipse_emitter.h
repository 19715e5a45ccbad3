// A fixed number of particles that are born on an ellipse, and then fly, turn, shrink and fade.
// Dormant: nothing calls it.
//
// Times are frames, and speeds are pixels a frame. An angle of birth is in radians: 0 is below the
// centre, and a quarter turn is to its right.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/random.h"
#include "shell/toolkit/widget.h"

namespace brimhold::legacy {

struct EllipseEmitterOptions {
    std::string imgName;
    float x = 0;
    float y = 0;
    // Births follow this node, and x and y become 0.
    Handle<Node> parent;
    int totalCount = 10;
    std::optional<int> startCount;  // All by default. The others start five frames apart.
    int spawnType = 1;              // Every type is born as type 5 is: on the ellipse.
    std::optional<double> angle;    // Else each birth draws one.
    bool normalizedAngle = false;   // Spreads the particles evenly, and leaves the last in `angle`.
    float rangeX = 50;
    std::optional<float> rangeY;  // rangeX by default.
    float offsetX = 0;
    float offsetY = 0;
    float vx = 0;  // Factors on the direction of birth.
    float vy = -1;
    bool follow = false;  // Turns each particle to its angle of birth.
    float friction = 0;   // A factor on the velocity; 0 is none.
    float gravity = 0;
    float addRotate = 0;  // Degrees.
    float startScale = 1;
    float endScale = 0.01F;
    bool verticalScale = false;  // Only the height is scaled.
    float startAlpha = 1;
    float endAlpha = 0;
    int minLife = 20;
    std::optional<int> maxLife;    // 30 more than minLife by default.
    float randomWind = 0;          // How fast they sway sideways,
    float randomWindVelocity = 1;  // and how far.
    bool once = false;             // A particle goes at the end of its life, and is not born again.
    bool randomLoop = false;       // Every birth draws its place and velocity anew.
    Blend blendMode = Blend::Normal;
    Action onComplete;  // For each particle that goes.
};

// Remove it to end it. It removes itself a frame after its last particle.
class EllipseEmitter : public Widget {
public:
    // Leaves the values that it uses in `options`.
    EllipseEmitter(Game& game, EllipseEmitterOptions& options);

private:
    struct Particle {
        Handle<Image> image;
        Point velocity;
        Point initPlace;  // From the parent, if there is one.
        Point initVelocity;
        int frame = 0;
        int visibleFrame = 0;  // It starts once `frame` is beyond this.
        int endLife = 0;
        int curLife = 0;
        float alphaStep = 0;
        float startScale = 1;  // Of every life but the first.
        float scaleStep = 0;
        float phase = 0;  // Of its sway.
        float addRotate = 0;
    };

    Particle makeParticle(int number);
    void chooseBirth(Particle& particle);
    void beginLife(Particle& particle, float scale);
    void step();
    void advance(Particle& particle);
    void scaleTo(Node& image, float scale) const;
    float slightlyMore(float value);

    EllipseEmitterOptions options_;
    Random random_;
    Point origin_;  // Where the parent was last seen.
    std::vector<Particle> particles_;
};

}  // namespace brimhold::legacy
