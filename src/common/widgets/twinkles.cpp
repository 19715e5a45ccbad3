#include "common/widgets/twinkles.h"

#include <cmath>

#include "core/random.h"
#include "shell/toolkit/widget.h"

namespace brimhold {
namespace {

// Light that takes no touches, and draws from a source of chance of its own.
class Twinkles : public Widget {
public:
    Twinkles(Game& game, Point at) : Widget(game, at), random_(game.random.fork()) {
        name = "twinkles";
        touchable = false;
        blend = Blend::Add;
    }

protected:
    Handle<Image> addTwinkle(const Box& area, double scale = 1) {
        const Point at{random_.between(static_cast<int>(area.left), static_cast<int>(area.right)),
                       random_.between(static_cast<int>(area.top), static_cast<int>(area.bottom))};
        return canvas().image("images/icon/twinkle.png", at, {.scale = static_cast<float>(scale)});
    }

    Random random_;
};

class Fading : public Twinkles {
public:
    Fading(Game& game, Point at, const FadingTwinkles& options)
        : Twinkles(game, at), options_(options) {
        for (int i = 0; i < options.count; ++i) {
            const auto twinkle = addTwinkle(options.area, options.scale);
            if (options.varied) {
                vary(twinkle);
            }
            fadeAway(twinkle);
        }
    }

private:
    static constexpr Millis kShortest = 1000;
    static constexpr int kMostTurn = 80;  // Degrees.

    void vary(const Handle<Image>& twinkle) {
        twinkle->rotation = static_cast<float>(random_.between(0, kMostTurn));
        twinkle->setScale(random_.chance(0.5) ? options_.scale : 2 * options_.scale);
        twinkle->alpha = static_cast<float>(random_.unit());
    }

    void fadeAway(const Handle<Image>& twinkle) {
        const auto lightUp = [this, twinkle] {
            twinkle->alpha = 1;
            fadeAway(twinkle);
        };
        scope().tween(
            twinkle,
            {.alpha = 0, .time = random_.real(kShortest, options_.longest), .onComplete = lightUp});
    }

    FadingTwinkles options_;
};

class Rising : public Twinkles {
public:
    Rising(Game& game, Point at) : Twinkles(game, at) {
        scope().eachFrame([this] { step(); });
    }

private:
    static constexpr int kFramesBetween = 21;
    static constexpr Box kArea{-20, -20, 20, 20};
    static constexpr double kSmallest = 0.5;
    static constexpr int kShortestLife = 30;  // Frames, as is the next.
    static constexpr int kLongestLife = 40;
    static constexpr float kRise = 0.2F;  // Pixels a frame.

    struct Particle {
        Handle<Image> image;
        int fullLife = 0;
        int life = 0;
    };

    void step() {
        if (frame_++ % kFramesBetween == 0) {
            const int life = random_.between(kShortestLife, kLongestLife);
            particles_.push_back({addTwinkle(kArea, random_.real(kSmallest, 1)), life, life});
        }
        for (Particle& particle : particles_) {
            if (particle.life == 0) {
                particle.image.remove();
                continue;
            }
            particle.image->alpha = static_cast<float>(particle.life--) / particle.fullLife;
            particle.image->y -= kRise;
        }
        std::erase_if(particles_, [](const Particle& particle) { return !particle.image; });
    }

    std::vector<Particle> particles_;
    int frame_ = 0;
};

class Burst : public Twinkles {
public:
    Burst(Game& game, Point at) : Twinkles(game, at) {
        for (int left = random_.between(kFewest, kMost); left > 0; --left) {
            const double scale = random_.between(1, kSizes) / static_cast<double>(kSizes);
            const int direction = random_.between(1, kDirections);
            const int speed = random_.between(kSlowest, kFastest);
            particles_.push_back(
                {.image = addTwinkle({}, scale),
                 .velocity = Point{std::cos(direction), std::sin(direction)} * speed,
                 .spin = speed});
        }
        scope().eachFrame([this] { step(); });
    }

private:
    static constexpr int kFewest = 25;
    static constexpr int kMost = 30;
    static constexpr int kFrames = 90;
    static constexpr int kSizes = 10;
    static constexpr int kDirections = 30;  // Whole radians, which fall all round the circle.
    static constexpr int kSlowest = 10;     // Pixels a frame, as are the next three.
    static constexpr int kFastest = 15;
    static constexpr Point kToss{1, -6};
    static constexpr Point kGravity{0, 0.6};

    struct Particle {
        Handle<Image> image;
        Point velocity;
        int spin = 0;
    };

    void step() {
        ++frame_;
        for (const Particle& particle : particles_) {
            particle.image->moveBy(particle.velocity + kToss + kGravity * frame_);
            particle.image->rotation += particle.spin;
        }
        if (frame_ >= kFrames) {
            remove();
        }
    }

    std::vector<Particle> particles_;
    int frame_ = 0;
};

class Falling : public Twinkles {
public:
    Falling(Game& game, Point at, const FallingSparkles& options)
        : Twinkles(game, at), options_(options) {
        scope().eachFrame([this] { step(); });
    }

private:
    static constexpr Millis kFallTime = 500;

    void step() {
        if (frame_++ < options_.frames) {
            for (int i = 0; i < options_.perFrame; ++i) {
                drop(addTwinkle(options_.area));
            }
        } else if (numChildren() == 0) {
            remove();
        }
    }

    void drop(const Handle<Image>& sparkle) {
        sparkle->xScale = static_cast<float>(random_.real(0.7, 1));
        sparkle->yScale = static_cast<float>(random_.real(0.7, 1));
        scope().tween(sparkle, {.y = sparkle->y +
                                     random_.between(options_.shortestFall, options_.longestFall),
                                .rotation = random_.between(1, 180),
                                .alpha = 0.1F,
                                .time = kFallTime,
                                .removeAtEnd = true});
    }

    FallingSparkles options_;
    int frame_ = 0;
};

}  // namespace

Handle<Group> addTurningGlow(const Canvas& parent, Point at, const GlowOptions& options) {
    const auto glow = parent->add<Widget>(parent.game(), at);
    glow->touchable = false;
    glow->blend = options.blend;
    const auto rays =
        glow->canvas().image(options.image, {}, {.scale = options.scale, .alpha = options.alpha});
    glow->scope().eachFrame([rays, step = options.degreesPerFrame] {
        rays->rotation = std::fmod(rays->rotation + step, 360.0F);
    });
    return glow;
}

Handle<Group> addFadingTwinkles(const Canvas& parent, Point at, const FadingTwinkles& options) {
    return parent->add<Fading>(parent.game(), at, options);
}

Handle<Group> addRisingTwinkles(const Canvas& parent, Point at) {
    return parent->add<Rising>(parent.game(), at);
}

Handle<Group> addTwinkleBurst(const Canvas& parent, Point at) {
    return parent->add<Burst>(parent.game(), at);
}

Handle<Group> addFallingSparkles(const Canvas& parent, Point at, const FallingSparkles& options) {
    return parent->add<Falling>(parent.game(), at, options);
}

}  // namespace brimhold
