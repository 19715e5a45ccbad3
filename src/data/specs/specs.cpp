/*
 * Keeps the server's game-data tables on the device and answers look-ups in them. save() writes
 * the tables from the login data, each as a column file and a row file; the first call of rows()
 * for a row type joins the two by position into typed rows and caches them, and the look-ups
 * search those cached lists. Const look-ups therefore fill shared mutable caches, which
 * removeSpec() empties. A required table that cannot be read counts as empty, deletes the version
 * files and blocks setVersion(), so save() has to come before setVersion() after a login.
 */
#include "data/specs/specs.h"

#include "core/log.h"
#include "core/storage/files.h"
#include "core/storage/signed_files.h"
#include "data/specs/spec_names.h"
#include "data/wire.h"

namespace brimhold {
namespace {

// This and the version file form one stamp: setVersion() writes both, forceReload() deletes both,
// and dataVersion() needs the two to give an answer.
constexpr std::string_view kBuildFile = "saveedSpec_on_buildVer";
constexpr std::string_view kVersionFile = "varn_client_info";
constexpr std::string_view kActionFile = "specAction";
// A copy derived from the item design rows, which save() rewrites whenever it stores that table.
constexpr std::string_view kDesignMapFile = "varn_item_design_filtered";

// Names a row's values. Values beyond the columns are ignored.
Json recordOf(const Json::List& columns, Json::List& values) {
    // A short row gives a record without its last members: 5 columns and 3 values name only the
    // first 3.
    const std::size_t count = std::min(columns.size(), values.size());
    Json::Object members;
    members.reserve(count);
    for (std::size_t i = 0; i < count; ++i) {
        // Moves the value out, so the caller's row is spent afterwards.
        members.emplace_back(columns[i].text(), std::move(values[i]));
    }
    return members;
}

// Tables come as JSON within a text, or as it stands. Empty when there is none.
std::string tableIn(const Json& value) {
    // A JSON list without entries becomes "[]", which is not empty text, so save() stores it like
    // any other table.
    return value.isList() || value.isObject() ? value.dump() : value.text();
}

// Places count from 1: in a table of 3 rows, place 3 is rows[2], while 0, 4 and negative places
// give null. The signed size keeps the comparison right for negative places.
template <typename Row>
const Row* atPlace(const std::vector<Row>& rows, int place) {
    return place >= 1 && place <= std::ssize(rows) ? &rows[place - 1] : nullptr;
}

template <typename Row, typename Test>
const Row* firstWhere(const std::vector<Row>& rows, Test test) {
    const auto found = std::find_if(rows.begin(), rows.end(), test);
    return found == rows.end() ? nullptr : &*found;
}

// Most tables count their ids from 1 without gaps, which saves the search.
template <typename Row>
const Row* withId(const std::vector<Row>& rows, int Row::*column, int id) {
    // Only a guess, confirmed by the id column. With ids 1, 2, 4, id 4 lies beyond the third
    // place, so the search below finds it. If an id occurs twice, the row at its own place wins
    // over an earlier one.
    const Row* likely = atPlace(rows, id);
    if (likely && likely->*column == id) {
        return likely;
    }
    return firstWhere(rows, [&](const Row& row) { return row.*column == id; });
}

template <typename Value>
const Value* entryOf(const std::map<int, Value>& map, int key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

}  // namespace

Specs::Specs(SignedFiles& files) : files_(files) {}

template <typename Row>
const std::vector<Row>& Specs::rows() const {
    // The key views a string literal from kSpecTables, so it outlives the map. Other tables may be
    // added while this reference is held, since a std::map does not move its entries.
    std::shared_ptr<void>& slot = tables_[kSpecTableOf<Row>.name];
    if (!slot) {
        // The slot is filled first, since reporting an unreadable file may lead back here.
        const auto table = std::make_shared<std::vector<Row>>();
        // A nested call for the same table gets this still empty list instead of reading the files
        // again. The assignment below fills the same vector, so a reference handed out in between
        // stays valid.
        slot = table;
        *table = specFromFile<Row>();
    }
    // The cast holds because each name in kSpecTables belongs to one row type, so a slot only ever
    // contains that type's vector.
    return *static_cast<const std::vector<Row>*>(slot.get());
}

template <typename Row>
std::vector<Row> Specs::specFromFile() const {
    constexpr SpecTable<Row> kTable = kSpecTableOf<Row>;
    // Checked before readList(), which would report the missing file and force a reload. Once the
    // column file is there, an optional table is treated as strictly as the others.
    if (kTable.optional && !files_.readFile(fieldFileOf(kTable.name))) {
        return {};
    }
    const std::optional<Json::List> columns = readList(fieldFileOf(kTable.name));
    // Without columns the row file is not tried, so a table is reported once, not twice.
    std::optional<Json::List> data = columns ? readList(dataFileOf(kTable.name)) : std::nullopt;
    if (!data) {
        return {};
    }
    // A faulty row keeps its place, because many rows are found by their place.
    std::vector<Row> result;
    result.reserve(data->size());
    for (Json& values : *data) {
        if (values.isObject()) {
            values = fromJson<Json::List>(values);
        }
        const Json record = recordOf(*columns, values.editItems());
        result.push_back(readLeniently<Row>(record, kTable.name));
    }
    return result;
}

std::optional<Json::List> Specs::readList(const std::string& file) const {
    if (Json list = files_.readJson(file); list.isList() || list.isObject()) {
        return list.isList() ? std::move(list.editItems()) : fromJson<Json::List>(list);
    }
    log::error("the game data in {} cannot be read", file);
    // Set along with deleting the version files, because a later setVersion() would otherwise
    // write them back and the damaged table would stay.
    foundUnreadable_ = true;
    forceReload();
    if (onUnreadable) {
        onUnreadable(file);
    }
    return std::nullopt;
}

bool Specs::save(const Json& loginData) {
    // Must come first: designMap() below reads through the cache and would otherwise build the map
    // from the old rows.
    removeSpec();
    bool written = true;
    const auto keep = [&](std::string_view file, const std::string& table) {
        // The write stands left of the &&, so later files are still written after one has failed.
        written = files_.writeFile(file, table) && written;
    };
    for (const std::string_view table : kSpecNames) {
        const std::string columns = tableIn(loginData[fieldFileOf(table)]);
        const std::string data = tableIn(loginData[dataFileOf(table)]);
        // Both halves are needed, since values are matched to columns by position and new rows
        // under old columns could be misnamed.
        if (columns.empty() || data.empty()) {
            // One that is sent empty has no rows, unless the device has it from an earlier day.
            if (loginData.has(dataFileOf(table)) && !files_.readFile(dataFileOf(table))) {
                // An empty list is readable, whereas a missing file would make readList() report
                // the table as damaged.
                keep(fieldFileOf(table), "[]");
                keep(dataFileOf(table), "[]");
            }
            continue;
        }
        keep(fieldFileOf(table), columns);
        keep(dataFileOf(table), data);
        if (table == kSpecTableOf<ItemDesignSpec>.name) {
            // Reads back the two files just written, so this has to follow them.
            keep(kDesignMapFile, toJson(designMap()).dump());
        }
    }
    // Actions have a single file and no column list, which is why they are handled outside the
    // loop.
    if (const std::string actions = tableIn(loginData["dataSpecAction"]); !actions.empty()) {
        keep(kActionFile, actions);
    }
    return written;
}

void Specs::removeSpec() {
    // The cache owns the rows, so lists and row pointers handed out earlier dangle from here on.
    tables_.clear();
    actions_.reset();
    designs_.reset();
    foundUnreadable_ = false;
}

std::optional<std::string> Specs::dataVersion(std::int64_t build) const {
    const Json ver = files_.readJson(kVersionFile);
    // Tables stored by build 41 count as absent for build 42, even if their files are intact.
    if (ver.isNull() || files_.readJson(kBuildFile).integer() != build) {
        return std::nullopt;
    }
    return ver["s_data_version"].asText("0");
}

void Specs::setVersion(std::int64_t build, const Json& ver) {
    if (!foundUnreadable_) {
        files_.writeJson(kBuildFile, build);
        files_.writeJson(kVersionFile, ver);
    }
}

// Removes only the stamp. The table files and the rows already read stay usable for the current
// run.
void Specs::forceReload() const {
    files_.deleteFile(kVersionFile);
    files_.deleteFile(kBuildFile);
}

const ActionGroup* Specs::actionGroup(int action_grp) const {
    if (!actions_) {
        const Json groups = files_.readJson(kActionFile);
        // Figures can stand still for one run, so a damaged file need not end the game.
        if (groups.isNull() && files::exists(files_.pathOf(kActionFile))) {
            // Unlike readList(), this neither calls onUnreadable nor sets foundUnreadable_. A file
            // that simply does not exist forces no reload.
            forceReload();
        }
        actions_ = readActionGroups(groups);
    }
    return entryOf(*actions_, action_grp);
}

std::map<int, ItemDesignSpec> Specs::designMap() const {
    std::map<int, ItemDesignSpec> designs;
    for (const ItemDesignSpec& design : getDoanSpec()) {
        // A later row replaces an earlier one with the same item id, so the last design wins.
        designs[design.d_item_idx] = design;
    }
    return designs;
}

const ItemDesignSpec* Specs::designInfo(int d_item_idx) const {
    if (!designs_) {
        const Json stored = files_.readJson(kDesignMapFile);
        // Without a stored map it is built from the table; either way the result is kept until
        // removeSpec().
        designs_ = stored.isNull()
                       ? designMap()
                       : readLeniently<std::map<int, ItemDesignSpec>>(stored, kDesignMapFile);
    }
    return entryOf(*designs_, d_item_idx);
}

const UnitSpec* Specs::getSpecUnit(int s_idx) const {
    return withId(specUnitInfo(), &UnitSpec::s_idx, s_idx);
}

const SkillSpec* Specs::skillInfo(int skill, int level) const {
    return firstWhere(specSkillInfo(), [&](const SkillSpec& row) {
        return row.s_skill == skill && row.s_skill_lv == level;
    });
}

const EvolveStatSpec* Specs::getEvolveStat(Job job, int step) const {
    return firstWhere(getEvolveStat(), [&](const EvolveStatSpec& row) {
        return row.s_job == job && row.s_step == step;
    });
}

const EvolvePositionSpec* Specs::getEvolvePosition(int steps) const {
    // The rows carry no step column, so the place is the key: 3 steps give the third row.
    return atPlace(getEvolvePosition(), steps);
}

const PetSpec* Specs::getPetInfo(int pet_index) const {
    return withId(getPetInfo(), &PetSpec::pet_index, pet_index);
}

const PetSkillSpec* Specs::getPetSkill(int level, int skill_index) const {
    return firstWhere(getPetSkill(), [&](const PetSkillSpec& row) {
        return row.skill_index == skill_index && row.skill_level == level;
    });
}

// Runs through the whole table, so the last row for a level decides; none when the level is not
// listed.
std::optional<int> Specs::getPositionLevel(int level) const {
    std::optional<int> gold;
    for (const PositionLevelSpec& row : getPositionLevel()) {
        if (row.p_level == level) {
            gold = row.upgrade_gold;
        }
    }
    return gold;
}

const ItemSpec* Specs::itemInfo(int id) const {
    // The item_idx column is not compared. With ids 1, 2, 4, itemInfo(3) gives the row of item 4,
    // while getItemSpec(3) gives null.
    return atPlace(specItemInfo(), id);
}

const ItemSpec* Specs::getItemSpec(int item_idx) const {
    return withId(specItemInfo(), &ItemSpec::item_idx, item_idx);
}

const ItemUpgradeSpec* Specs::itemUpgradeSetting(ItemClass itemClass, int upgrade) const {
    return firstWhere(specUpgradeInfo(), [&](const ItemUpgradeSpec& row) {
        return row.u_class == itemClass && row.u_grade == upgrade;
    });
}

std::optional<double> Specs::getGradeSpec(ItemClass itemClass, int upgrade) const {
    const ItemUpgradeSpec* grade = itemUpgradeSetting(itemClass, upgrade);
    // No value means that the grade is not listed, which stays distinct from a listed increase of
    // 0.
    return grade ? std::optional(grade->u_increase) : std::nullopt;
}

const ItemDesignSpec* Specs::getDoanSpec(int d_item_idx) const {
    // A plain search rather than withId(), which could pick a later duplicate that happens to
    // stand at its own place.
    return firstWhere(getDoanSpec(),
                      [&](const ItemDesignSpec& row) { return row.d_item_idx == d_item_idx; });
}

const ItemSpecialSpec* Specs::getItemSpecial(int special_index) const {
    return withId(getItemSpecial(), &ItemSpecialSpec::special_index, special_index);
}

const JewelSpec* Specs::jewelInfo(int item_jc) const {
    return atPlace(specJewelInfo(), item_jc);
}

const JewelSpec* Specs::getjewelSpec(int j_idx) const {
    return withId(specJewelInfo(), &JewelSpec::j_idx, j_idx);
}

const DungeonSpec* Specs::getDungeon(int chapter) const {
    return withId(getDungeon(), &DungeonSpec::d_idx, chapter);
}

int Specs::floorAp(int floor) const {
    const std::vector<TopStatSpec>& rows = getTopStat();
    // Searches from the end, so the last row for a floor counts: if floor 5 is listed with 2 AP
    // and later with 3, the result is 3.
    const auto row = std::ranges::find(rows.rbegin(), rows.rend(), floor, &TopStatSpec::c_stage);
    return row == rows.rend() ? 0 : row->use_ap;
}

// The tables that the header hands out whole.
template const std::vector<UnitSpec>& Specs::rows() const;
// The body of rows() is visible only in this source, while the accessors in the header are inline,
// so each row type they use needs its line here or other sources fail to link. The type is deduced
// from the return type.
template const std::vector<SkillSpec>& Specs::rows() const;
template const std::vector<ShadowSpec>& Specs::rows() const;
template const std::vector<EvolveSpec>& Specs::rows() const;
template const std::vector<EvolveStatSpec>& Specs::rows() const;
template const std::vector<EvolvePositionSpec>& Specs::rows() const;
template const std::vector<PetSpec>& Specs::rows() const;
template const std::vector<PetSkillSpec>& Specs::rows() const;
template const std::vector<PetEnhanceSpec>& Specs::rows() const;
template const std::vector<PetEnhanceEffectSpec>& Specs::rows() const;
template const std::vector<PetGachaSpec>& Specs::rows() const;
template const std::vector<PositionSpec>& Specs::rows() const;
template const std::vector<PositionLevelSpec>& Specs::rows() const;
template const std::vector<ItemSpec>& Specs::rows() const;
template const std::vector<ItemUpgradeSpec>& Specs::rows() const;
template const std::vector<ItemDesignSpec>& Specs::rows() const;
template const std::vector<ItemSpecialSpec>& Specs::rows() const;
template const std::vector<JewelSpec>& Specs::rows() const;
template const std::vector<DungeonSpec>& Specs::rows() const;
template const std::vector<TopStatSpec>& Specs::rows() const;
template const std::vector<NineInfoSpec>& Specs::rows() const;
template const std::vector<NineBossSpec>& Specs::rows() const;
template const std::vector<DailyMissionSpec>& Specs::rows() const;
template const std::vector<TipSpec>& Specs::rows() const;
template const std::vector<HelpSpec>& Specs::rows() const;
template const std::vector<TutorialPage>& Specs::rows() const;
template const std::vector<ConquerRewardSpec>& Specs::rows() const;
template const std::vector<ConquerGuildFlagSpec>& Specs::rows() const;
template const std::vector<ConquerGuildSpec>& Specs::rows() const;
template const std::vector<ConquerSetInfoSpec>& Specs::rows() const;
template const std::vector<ConquerQuarrySpec>& Specs::rows() const;
template const std::vector<ConquerWallSpec>& Specs::rows() const;
template const std::vector<ConquerMonsterSpec>& Specs::rows() const;

}  // namespace brimhold
