/*
 * Looks up the words for a slot's buff and grade in the language pack and builds the name of its
 * picture. Both lookups go through entryOf(), which gives an empty string for an index outside the
 * list. Stat codes count from 1 and are lowered by one for this, while grades serve as the index
 * unchanged.
 */
#include "formation/upgrade/buff_texts.h"

#include <fmt/format.h>

#include "data/player/formations.h"
#include "shell/language/texts.h"
#include "texts/position_upgrade.h"

namespace brimhold::formation {
namespace {

std::string entryOf(const Texts& texts, std::span<const TextId> list, int index) {
    return index >= 0 && index < std::ssize(list) ? texts(list[index]) : std::string();
}

}  // namespace

std::string buffName(const Texts& texts, const SlotBuff& buff) {
    return entryOf(texts, text::position_upgrade::kBuffTextArr, codeOf(buff.position_stat) - 1);
}

std::string gradeLabel(const Texts& texts, const SlotBuff& buff) {
    return entryOf(texts, text::position_upgrade::kGradeTextArr, buff.position_grade);
}

std::string slotPicture(int slot) {
    return fmt::format("images/icon/image_formation_{}.png", slot + 1);
}

}  // namespace brimhold::formation
