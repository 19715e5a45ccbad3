#include "tests/combat/battle_client.h"

#include "data/player_data.h"
#include "shell/language/language_pack.h"
#include "shell/language/texts.h"
#include "standin/folders.h"
#include "standin/tables/specs.h"

namespace brimhold::combat {

BattleClient::BattleClient()
    : client_({.settings = {.resource_dir = standin::buildFolder() / "assets"},
               .dataDir = folder_.path(),
               .seed = 1}) {
    const standin::Tables tables(standin::gameDataFolder());
    game().data.specs.save(standin::specTexts(tables, standin::Language::English));

    // The pack must have been built beforehand: value() throws if it could not be read or parsed.
    const auto pack = files::read(standin::buildFolder() / "cdn/lang_localization/brimhold_en.xml");
    game().texts.setLanguage(Language::English);
    game().texts.setRows(parsePack(pack.value()).value());
}

const Specs& BattleClient::specs() {
    return game().data.specs;
}

}  // namespace brimhold::combat
