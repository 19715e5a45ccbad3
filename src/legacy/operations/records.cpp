#include "legacy/operations/records.h"

#include <algorithm>

#include "core/storage/files.h"
#include "core/text/text.h"
#include "shell/language/texts.h"
#include "texts/lib_item.h"

namespace brimhold::legacy {
namespace {

constexpr std::size_t kPlainPackNilRow = 27;

std::vector<StatLine> linesOf(const Item& item, const Texts& texts) {
    namespace label = text::lib_item;
    const auto line = [](const std::string& name, double stat) { return StatLine{name, stat}; };
    return {line(texts(label::kMinDamage), item.mindmg + item.att),
            line(texts(label::kMaxDamage), item.maxdmg + item.att),
            line(texts(label::kDefence), item.def + item.odef),
            line(texts(label::kCritical), item.cri),
            line(texts(label::kCriticalDamage), item.fatal),
            line(texts(label::kDodge), item.dodge),
            line("HP", item.hp),
            line("MP", item.mp),
            line(texts(label::kSpeed), item.acp),
            line(texts(label::kAccuracy), item.hit)};
}

}  // namespace

std::vector<StatLine> compare(const Item& a, const Item& b, const Texts& texts) {
    std::vector<StatLine> differences = linesOf(a, texts);
    const std::vector<StatLine> subtracted = linesOf(b, texts);
    for (std::size_t i = 0; i < differences.size(); ++i) {
        differences[i].stat -= subtracted[i].stat;
    }
    std::erase_if(differences, [](const StatLine& line) { return line.stat == 0; });
    return differences;
}

std::vector<std::string> parsePlainPack(std::string_view text) {
    if (text.ends_with('\n')) {
        text.remove_suffix(1);
    }
    std::vector<std::string> rows = explode("\n", text);
    rows.emplace(rows.begin());
    rows.resize(std::max(rows.size(), kPlainPackNilRow + 1));
    rows[kPlainPackNilRow] = "NIL";
    return rows;
}

bool checkLanguageData(const LanguagePack& pack, Language language) {
    return files::exists(pack.fileOf(language));
}

}  // namespace brimhold::legacy
