// The tabs that filter a list of heroes by job.
#pragma once

#include <string_view>

#include "data/codes.h"

namespace brimhold {

struct JobTab {
    Job job;  // None is the tab of all heroes.
    std::string_view idle;
    std::string_view open;
};

// In the order of the jobs' codes.
inline constexpr JobTab kJobTabs[] = {
    {Job::None, "images/button/allitem_btn.png", "images/button/allitem_btn_a.png"},
    {Job::Warrior, "images/button/hero_category_1.png", "images/button/hero_category_2.png"},
    {Job::Magician, "images/button/hero_category_3.png", "images/button/hero_category_4.png"},
    {Job::Thief, "images/button/hero_category_5.png", "images/button/hero_category_6.png"},
    {Job::Cleric, "images/button/hero_category_7.png", "images/button/hero_category_8.png"},
};

}  // namespace brimhold
