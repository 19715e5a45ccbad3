// What depends on which picture (s_img) a fighter wears.
#pragma once

#include <string_view>

namespace brimhold::combat {

constexpr bool isWorldBossImage(std::string_view s_img) {
    return s_img == "Wb_1";
}

// The basic attacks of these raise dust and shake the field.
constexpr bool isGiantImage(std::string_view s_img) {
    return isWorldBossImage(s_img) || s_img == "M_T_1" || s_img == "M_T_2" || s_img == "M_T_3";
}

}  // namespace brimhold::combat
