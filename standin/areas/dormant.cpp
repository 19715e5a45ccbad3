// What only the client's dormant screens ask for: the notice board and the clinic.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

// These are the two values that `c_type` may take. They are also the bounds that `cure` gives to
// `within`, so a further kind of cure has to widen that range as well as the choice of times.
constexpr int kFreeCure = 1;
constexpr int kQuickCure = 2;
constexpr ServerSeconds kFreeCureTime = 60;
constexpr ServerSeconds kQuickCureTime = 10;

Json listNotices(Context& c) {
    const Json clinic = Json::object({{"subject", c.message("event.clinicSubject")},
                                      {"image_url", ""},
                                      {"content", c.message("event.clinicLines")},
                                      {"f_color", "#a5dcff"},
                                      {"sort", "2"}});
    const Json boss = Json::object({{"subject", c.message("event.bossSubject")},
                                    {"image_url", "/notices/dragon.jpg"},
                                    {"content", c.message("event.bossLines")},
                                    {"f_color", "#ffd866"},
                                    {"sort", "1"}});
    return Json::object({{"notice_list", Json::list({clinic, boss})}});
}

// Nothing is stored or charged here. The hero is looked up for its `unit_idx`, and the reply gives
// the server time at which the cure is complete, not a duration. With `c.now` at 1000, kind 1
// answers 1060 and kind 2 answers 1010.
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
