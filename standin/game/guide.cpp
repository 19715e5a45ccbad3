#include "standin/game/guide.h"

#include "standin/area.h"

namespace brimhold::standin {
namespace {

constexpr int kOakheartShieldDesign = 720;
constexpr int kMaterialsOfDesign = 6;
constexpr int kHiringArea = 16;

}  // namespace

bool isGuided(const Account& account) {
    return account.p_tutorial < kLastTutorialStep;
}

void giveCraftingKit(Context& c) {
    giveItems(c, kOakheartShieldDesign, 1);
    const Row* design = c.tables["ItemDesign"].find({{"d_item_idx", kOakheartShieldDesign}});
    for (int material = 1; design != nullptr && material <= kMaterialsOfDesign; ++material) {
        const std::string column = fmt::format("d_material{}", material);
        if (const int number = design->integer(column + "_num"); number > 0) {
            giveItems(c, design->integer(column), number);
        }
    }
}

// After a restart the client leads back to the page of the next step, but it knows no way to the
// hiring page, and the hall is still locked. So the step that leads there counts only with the
// next.
void finishMainStep(Context& c, int step) {
    if (!c.tables["Tutorial"].find({{"t_num", step + 1}, {"t_area", kHiringArea}})) {
        c.account.p_tutorial = std::max(c.account.p_tutorial, step);
    }
}

}  // namespace brimhold::standin
