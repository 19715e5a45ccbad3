#include <gmock/gmock.h>

#include "tools/content/base/mistake.h"
#include "tools/content/base/strings.h"
#include "tools/content/figures/framing.h"
#include "tools/content/raster/image.h"

namespace brimhold::content::figures {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

const Path kSource = BRIMHOLD_SOURCE_DIR;

const Studio& studio() {
    static const Studio kStudio(kSource);
    return kStudio;
}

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
            int number = 0;
            for (const Motion& motion : posesOf(row.integer("action_grp"))) {
                ++number;
                EXPECT_FALSE(touchesEdge(Figure(row), motion)) << row.text("img") << "_" << number;
            }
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
            const int pose = std::stoi(split(action.text("fcFrame"), ',').back());
            EXPECT_TRUE(poses.at(pose).hitting());
        }
    }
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
        EXPECT_THAT([&] { touchesEdge(Figure(row), {}); },
                    ThrowsMessage<Mistake>(
                        testing::AllOf(HasSubstr("cast.tsv:7"), HasSubstr(wrong.reason))));
    }
}

}  // namespace
}  // namespace brimhold::content::figures
