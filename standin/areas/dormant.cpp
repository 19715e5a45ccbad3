// What only the client's dormant screens ask for: the notice board and the clinic.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

constexpr int kFreeCure = 1;
constexpr int kQuickCure = 2;
constexpr ServerSeconds kFreeCureTime = 60;
constexpr ServerSeconds kQuickCureTime = 10;

Json listNotices(Context& c) {
    const auto notice = [&c](const std::string& key, std::string image_url, int sort) {
        return Json::object({{"subject", c.message("event." + key + "Subject")},
                             {"image_url", std::move(image_url)},
                             {"content", c.message("event." + key + "Lines")},
                             {"f_color", sort == 1 ? "#ffd866" : "#a5dcff"},
                             {"sort", std::to_string(sort)}});
    };
    return Json::object({{"notice_list", Json::list({notice("clinic", "", 2),
                                                     notice("boss", "/notices/dragon.jpg", 1)})}});
}

Json cure(Context& c) {
    const OwnedHero& hero = c.hero(c.form.integer("unit_idx"));
    const int c_type = c.form.within("c_type", kFreeCure, kQuickCure);
    return Json::object(
        {{"unit_index", hero.unit_idx},
         {"c_type", c_type},
         {"complete", c.now + (c_type == kFreeCure ? kFreeCureTime : kQuickCureTime)}});
}

}  // namespace

void addDormantArea(Areas& areas) {
    areas.on("/game/notices/getnoticelist", listNotices);
    areas.on("/game/hero/cure", cure);
}

}  // namespace brimhold::standin
