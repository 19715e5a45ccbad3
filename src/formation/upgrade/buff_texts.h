// The words and the picture that the upgrade screen has for a slot.
#pragma once

#include <string>

namespace brimhold {
class Texts;
struct SlotBuff;
}  // namespace brimhold

namespace brimhold::formation {

// These two are empty for a code that the language pack does not know.
std::string buffName(const Texts& texts, const SlotBuff& buff);
std::string gradeLabel(const Texts& texts, const SlotBuff& buff);

// Slots count from 0.
std::string slotPicture(int slot);

}  // namespace brimhold::formation
