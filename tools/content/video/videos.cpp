/*
 * Turns the rows of two tables into jobs that each make one video file. Running a job draws the
 * shots as SVG and digests that text, the timings and the music into a key; the function in the
 * resulting recipe rasterises the drawings and encodes them. Encoder and projector share one
 * screen image, which is repainted for each time that the encoder asks for. The length of the
 * soundtrack decides how long the video runs.
 */
#include "tools/content/video/videos.h"

#include <cairo.h>

#include <algorithm>
#include <cmath>

#include "tools/content/art/canvas.h"
#include "tools/content/base/strings.h"
#include "tools/content/video/encoder.h"

namespace brimhold::content {
namespace {

constexpr int kWidth = 960;
constexpr int kCaptionHeight = 84;
// Pixels for each point, so that a video stays sharp in a large window.
constexpr double kDetail = 1.5;
constexpr double kFadeSeconds = 0.45;
constexpr double kMusicFadeSeconds = 1.5;

// A panel is this much larger than the screen, which is the room that the camera has.
constexpr double kOversize = 1.15;

struct Shot {
    Look look;
    std::string caption;
    double seconds = 0;
    double panX = 0;  // -1 drifts all the way to the left, 1 to the right
    double panY = 0;
};

struct Video {
    int height = 0;
    // Points into the vector given to videoJobs, which must neither grow nor go away while jobs or
    // recipes still use it.
    const Score* music = nullptr;
    std::vector<Shot> shots;
};

// The SVG of a shot.
struct Drawing {
    std::string panel;
    std::string caption;
};

// The caption gets a canvas of its own so that it can stay put while the panel drifts. A shot
// without a caption still yields one, which keeps drawings and shots in step by index.
Drawing drawShot(const Studio& studio, const Shot& shot, int height, std::size_t language) {
    Canvas panel(studio, {kWidth, static_cast<double>(height)}, language);
    panel.draw(shot.look);
    Canvas caption(studio, {kWidth, kCaptionHeight}, language);
    if (!shot.caption.empty()) {
        caption.draw({.style = "subtitle", .caption = shot.caption});
    }
    return {panel.svg(), caption.svg()};
}

Image blankImage(double width, double height) {
    return {static_cast<int>(std::lround(width * kDetail)),
            static_cast<int>(std::lround(height * kDetail))};
}

// Shows the shots one after another, each fading in from black and out again.
class Projector {
public:
    // Rasterises each drawing once, so that a frame costs only three paints. The video is kept by
    // reference and has to outlive the projector.
    Projector(const Video& video, const std::vector<Drawing>& drawings)
        : video_(video), screen_(blankImage(kWidth, video.height)) {
        const auto picture = [](const std::string& svg, double width, double height) {
            Image image = blankImage(width, height);
            image.drawSvg(svg, 0, 0, image.width(), image.height());
            return image;
        };
        for (const Drawing& drawing : drawings) {
            panels_.push_back(picture(drawing.panel, kWidth * kOversize, video.height * kOversize));
            captions_.push_back(picture(drawing.caption, kWidth, kCaptionHeight));
        }
    }

    const Image& screen() const { return screen_; }

    void show(double seconds) {
        std::size_t i = 0;
        // Takes off the length of each shot that has passed: with shots of 4 and 6 seconds, time 5
        // becomes second 1 of the second shot. The last shot is never left, so the index stays
        // valid past the end.
        while (i + 1 < video_.shots.size() && seconds >= video_.shots[i].seconds) {
            seconds -= video_.shots[i++].seconds;
        }
        const Shot& shot = video_.shots[i];
        const double drift = std::min(seconds / shot.seconds, 1.0) - 0.5;
        // At 0.09 seconds from either end of a shot this is 0.2. Past the end it turns negative,
        // and cairo clamps the alpha of the black painted below to 1.
        const double light =
            std::min({seconds, shot.seconds - seconds, kFadeSeconds}) / kFadeSeconds;

        cairo_t* cairo = cairo_create(screen_.surface());
        // The panel is 1656 pixels wide and the screen 1440, a difference of -216. Without a pan
        // the panel sits at half of that, -108; with panX 1 it goes from 0 to -216. A pan between
        // -1 and 1 therefore keeps the screen covered.
        cairo_set_source_surface(
            cairo, panels_[i].surface(),
            (screen_.width() - panels_[i].width()) * (0.5 + drift * shot.panX),
            (screen_.height() - panels_[i].height()) * (0.5 + drift * shot.panY));
        // Filter and extend belong to the current source, so they have to be set again after each
        // change of panel.
        cairo_pattern_set_filter(cairo_get_source(cairo), CAIRO_FILTER_BILINEAR);
        cairo_pattern_set_extend(cairo_get_source(cairo), CAIRO_EXTEND_PAD);
        cairo_paint(cairo);
        cairo_set_source_surface(cairo, captions_[i].surface(), 0,
                                 screen_.height() - captions_[i].height());
        cairo_paint(cairo);
        cairo_set_source_rgba(cairo, 0, 0, 0, 1 - light);
        cairo_paint(cairo);
        cairo_destroy(cairo);
    }

private:
    const Video& video_;
    Image screen_;
    std::vector<Image> panels_;
    std::vector<Image> captions_;
};

Audio soundtrack(const Video& video) {
    double seconds = 0;
    for (const Shot& shot : video.shots) {
        seconds += shot.seconds;
    }
    Audio audio = video.music->render();
    audio.resize(samplesIn(seconds));
    const double fadeIn = samplesIn(0.02);
    // A short video fades for a quarter of its length: 4 seconds give a fade of 1, and from 6
    // seconds on it is the full 1.5.
    const double fadeOut = samplesIn(std::min(kMusicFadeSeconds, seconds / 4));
    for (std::size_t i = 0; i < audio.size(); ++i) {
        const auto gain =
            static_cast<float>(std::min({1.0, i / fadeIn, (audio.size() - i) / fadeOut}));
        audio[i] = {audio[i].left * gain, audio[i].right * gain};
    }
    return audio;
}

Recipe planVideo(const Studio& studio, const Video& video, std::size_t language, std::string key) {
    std::vector<Drawing> drawings;
    for (const Shot& shot : video.shots) {
        const Drawing& drawing =
            drawings.emplace_back(drawShot(studio, shot, video.height, language));
        key += fmt::format("{} {} {} {}{}", shot.seconds, shot.panX, shot.panY, drawing.panel,
                           drawing.caption);
    }
    // Captures copies, since the function runs after this call has returned.
    return {digest(key + video.music->key), [video, drawings](const Path& file) {
                Projector projector(video, drawings);
                writeVideo(file, soundtrack(video), projector.screen(),
                           [&](double seconds) { projector.show(seconds); });
            }};
}

Video readVideo(const Row& row, const Table& shots, const std::vector<Score>& scores) {
    const auto music = std::ranges::find(scores, row.text("music"), &Score::file);
    if (music == scores.end()) {
        row.fail(fmt::format("there is no sound \"{}\"", row.text("music")));
    }
    Video video{row.integer("height"), &*music};
    for (const Row& shot : shots) {
        // A shot names its video without folder and extension, so "cdn/intro.mp4" takes the shots
        // of "intro". Their order in the table is their order on screen.
        if (shot.text("video") == Path(row.text("file")).stem()) {
            video.shots.push_back(
                {{.style = shot.text("template"), .options = Options(shot.optional("options"))},
                 shot.optional("caption"),
                 shot.number("seconds"),
                 shot.number("panX"),
                 shot.number("panY")});
        }
    }
    if (video.shots.empty()) {
        row.fail("the video has no shots");
    }
    return video;
}

}  // namespace

std::vector<Job> videoJobs(const Workshop& workshop, const Studio& studio,
                           const std::vector<Score>& scores) {
    const Path folder = workshop.source / "content/video";
    std::vector<Job> jobs;
    if (!std::filesystem::exists(folder)) {
        return jobs;
    }
    const std::string code = codeDigest(workshop, "video") + codeDigest(workshop, "raster");
    const Table shots = readTable(folder / "shots.tsv");
    for (const Row& row : readTable(folder / "videos.tsv")) {
        const Video video = readVideo(row, shots, scores);
        const std::string& file = row.text("file");
        const bool served = file.starts_with("cdn/");
        // A file under cdn/ is made once for each language, any other just once, in the language
        // with index 0.
        for (std::size_t language = 0; language < (served ? kLanguages.size() : 1); ++language) {
            const std::string output =
                served
                    ? replaceAll(file, "cdn/", fmt::format("cdn/images_{}/", kLanguages[language]))
                    : "assets/" + file;
            jobs.push_back({row.where(), {output}, [&studio, video, language, code] {
                                return planVideo(studio, video, language, code);
                            }});
        }
    }
    return jobs;
}

}  // namespace brimhold::content
