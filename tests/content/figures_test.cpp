/*
 * Checks the figures, actions and maps of the game, mostly by painting real rows from the source
 * tree and looking at the pixels. The tables are read from content/ itself, so an edit there can
 * fail a test without any change in code. Figures are painted as SVG on a canvas and then drawn
 * into an image, where an alpha above 200 counts as solid. The last two tests use made-up input: a
 * ring of land, and rows with mistakes.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>

#include "tools/content/base/mistake.h"
#include "tools/content/base/strings.h"
#include "tools/content/figures/framing.h"
#include "tools/content/raster/image.h"
#include "tools/content/scenery/land.h"

namespace brimhold::content::figures {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

const Path kSource = BRIMHOLD_SOURCE_DIR;

// Made at the first call and then shared by the tests that paint, so it is set up once. That call
// comes from a running test, when kSource already has its value.
const Studio& studio() {
    static const Studio kStudio(kSource);
    return kStudio;
}

// Paints the pose at full size, draws it at half the width and height to save pixels, and looks
// for a solid pixel on the border. Faint pixels, at an alpha of 200 or less, may touch the edge.
bool touchesEdge(const Figure& figure, const Motion& motion) {
    constexpr double kShrink = 0.5;
    constexpr std::uint32_t kSolidAlpha = 200;
    const Size size = poseSize(figure);
    Canvas canvas(studio(), size);
    paintPose(canvas, figure, motion, {0, 0, size.w, size.h});
    const int w = static_cast<int>(size.w * kShrink);
    const int h = static_cast<int>(size.h * kShrink);
    Image image(w, h);
    image.drawSvg(canvas.svg(), 0, 0, w, h);
    for (int i = 0; i < w * h; ++i) {
        // The pixels lie row after row. With w = 4 and h = 3, the top row is 0 to 3, the bottom
        // row 8 to 11, the left column 0, 4, 8 and the right column 3, 7, 11.
        const bool onEdge = i < w || i >= w * (h - 1) || i % w == 0 || i % w == w - 1;
        if (onEdge && image.pixels()[i] >> 24 > kSolidAlpha) {
            return true;
        }
    }
    return false;
}

TEST(Figures, NoPoseIsCutOffByTheEdgeOfItsPicture) {
    for (const std::string table : {"heroes", "monsters", "pets"}) {
        for (const Row& row : readTable(kSource / "content/figures" / (table + ".tsv"))) {
            // Counts from 1 and serves only the failure message, which names the pose as the
            // figure's img and this number.
            int number = 0;
            for (const Motion& motion : posesOf(row.integer("action_grp"))) {
                ++number;
                EXPECT_FALSE(touchesEdge(Figure(row), motion)) << row.text("img") << "_" << number;
            }
        }
    }
}

// How far above the fighter's spot the figure reaches, under the middle of its bars.
double heightUnderBars(const Figure& figure) {
    // The image has the size of the pose, so rows count directly as height. The scan goes down
    // from the top and stops at the first solid pixel: in a picture 200 high, a hit in row 50
    // gives 200 - 50 - 105 = 45. If nothing solid is found, the height is 0.
    constexpr int kHalfWidth = 30;
    constexpr double kSpotAboveLowerEdge = 105;
    const Size size = poseSize(figure);
    Canvas canvas(studio(), size);
    paintPose(canvas, figure, {}, {0, 0, size.w, size.h});
    Image image(static_cast<int>(size.w), static_cast<int>(size.h));
    image.drawSvg(canvas.svg(), 0, 0, size.w, size.h);
    for (int y = 0; y < image.height(); ++y) {
        const std::uint32_t* middle = image.pixels() + y * image.width() + image.width() / 2;
        // Looks at 60 pixels around the middle column. The picture must be at least that wide, or
        // the range would run into the neighbouring rows.
        if (std::any_of(middle - kHalfWidth, middle + kHalfWidth,
                        [](std::uint32_t pixel) { return pixel >> 24 > 200; })) {
            return size.h - y - kSpotAboveLowerEdge;
        }
    }
    return 0;
}

TEST(Figures, TheBarsLieJustAboveTheHead) {
    // Of the lower edge of the plate, before it is lifted.
    const std::map<std::string, double> heightByRole{
        {"monster", 76}, {"boss", 76}, {"raid", 104}, {"ruins", 104}, {"world", 148}};
    std::map<std::string, double> lifts;
    for (const Row& row : readTable(kSource / "content/data/Shadow.tsv")) {
        lifts[row.text("s_img")] = row.number("bar_lift");
    }
    for (const std::string table : {"heroes", "monsters"}) {
        for (const Row& row : readTable(kSource / "content/figures" / (table + ".tsv"))) {
            // A table without a role counts as "monster". For a raid figure with a lift of 10 the
            // plate is at 114, and a head at 90 leaves a gap of 24, which passes. An unknown role
            // or a figure without a row in Shadow.tsv makes at() throw, which fails the test.
            const double plate = heightByRole.at(row.has("role") ? row.text("role") : "monster") +
                                 lifts.at(row.text("img"));
            // The tip of a hat may reach behind it, and a wing may beat up to it.
            EXPECT_THAT(plate - heightUnderBars(Figure(row)),
                        testing::AllOf(testing::Gt(-16), testing::Lt(45)))
                << row.text("img");
        }
    }
}

TEST(Figures, TheBlowLandsOnAPoseThatStrikes) {
    for (const Row& action : readTable(kSource / "content/data/Action.tsv")) {
        SCOPED_TRACE(action.where());
        const auto poses = posesOf(action.integer("action_grp"));
        for (const char* column : {"startFrame", "endFrame", "endImgFrame"}) {
            EXPECT_LE(action.integer(column), std::ssize(poses));
        }
        if (!action.text("fcFrame").empty()) {
            // The blow lands as that pose ends, so the next one is on the screen.
            const int pose = std::stoi(explode(",", action.text("fcFrame")).back());
            EXPECT_TRUE(poses.at(pose).hitting());
        }
    }
}

TEST(Maps, ARingOfLandHasOneCoastAndAnIslandAnother) {
    scenery::Land land;
    // Twelve steps of 0.524 make one full turn. Neighbouring spots are about 78 apart and reach 60
    // each, so they join into a closed ring, while the middle, 150 away from them, stays water.
    for (int step = 0; step < 12; ++step) {
        land.add({300 + 150 * std::cos(step * 0.524), 300 + 150 * std::sin(step * 0.524)}, 60);
    }
    ASSERT_LT(land.depthAt({300, 300}), 0);
    // Each outline in an SVG path starts with an M, so a count of 1 means that the water inside
    // the ring adds no coast of its own.
    EXPECT_EQ(std::ranges::count(land.coast({0, 0, 1000, 600}), 'M'), 1);
    // This one reaches beyond the map, and is closed along its edge.
    land.add({980, 300}, 90);
    EXPECT_EQ(std::ranges::count(land.coast({0, 0, 1000, 600}), 'M'), 2);
}

TEST(Figures, AMistakeInALookNamesItsRow) {
    const auto columns = std::make_shared<const std::vector<std::string>>(
        words("body scale skin main trim accent parts"));
    const struct {
        std::string body;
        std::string skin;
        std::string parts;
        std::string reason;
    } cases[]{{"squid", "#ffffff", "", "no body \"squid\""},
              {"humanoid", "pink", "garb=robe", "not a colour"},
              {"humanoid", "#ffffff", "", "needs a garb"},
              {"humanoid", "#ffffff", "garb=robe hat=fez", "no hat \"fez\""}};
    for (const auto& wrong : cases) {
        const Row row(columns,
                      {wrong.body, "1", wrong.skin, "#000000", "#000000", "#000000", wrong.parts},
                      "cast.tsv:7");
        // The figure is made and painted inside the lambda, so the mistake may be thrown at either
        // step.
        EXPECT_THAT([&] { touchesEdge(Figure(row), {}); },
                    ThrowsMessage<Mistake>(
                        testing::AllOf(HasSubstr("cast.tsv:7"), HasSubstr(wrong.reason))));
    }
}

}  // namespace
}  // namespace brimhold::content::figures
