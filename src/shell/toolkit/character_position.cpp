/*
 * Looks up by picture name how far to shift a figure and its status bar, with zero shifts for a
 * name that is not in the table.
 */
#include "shell/toolkit/character_position.h"

#include <map>

namespace brimhold {

CharacterPosition getCharacterPosition(std::string_view s_img) {
    // The keys are views of string literals, which outlive the table; a view of a temporary string
    // would dangle here.
    static const std::map<std::string_view, CharacterPosition> positions = {
        {"P_W4", {-30, 45}},    {"M_C6_1", {-30, 0}},   {"M_C6_2", {-30, 0}},
        {"M_C9_4", {-30, 0}},   {"M_C11_5", {-30, 0}},  {"M_C13_2", {-30, 0}},
        {"M_C13_3", {-30, 0}},  {"M_C13_4", {-20, 0}},  {"M_C16_3", {-30, 0}},
        {"M_C16_5", {-30, 0}},  {"M_C19_5", {-45, 10}}, {"M_C20_5", {-30, 0}},
        {"M_C21_3", {-20, 35}}, {"M_C21_4", {-20, 35}}, {"M_C21_5", {-40, 15}},
        {"M_C22_1", {-20, 0}},  {"M_C23_1", {-20, 0}},  {"M_C23_2", {-20, 0}},
        {"M_C23_3", {-20, 0}},  {"M_C23_4", {-20, 0}},
    };
    const auto found = positions.find(s_img);
    return found == positions.end() ? CharacterPosition{} : found->second;
}

}  // namespace brimhold
