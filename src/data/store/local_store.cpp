#include "data/store/local_store.h"

#include "core/log.h"

namespace brimhold {
namespace {

constexpr std::string_view kFileName = "mydata.db";

constexpr std::string_view kPartyColumns = "p1 p2 p3 p4 lv1 lv2 lv3 lv4 pet is_battle is_arena";
constexpr std::string_view kRaidPartyColumns = "p1 p2 p3 p4 p5 p6 p7 p8 p9";
constexpr std::string_view kTutorialColumns =
    "t_type t_area t_chapter t_stage t_img t_img_type t_target t_text t_done t_num t_com t_term";
constexpr std::string_view kItemColumns =
    "idx unit_index id class mindmg maxdmg def cri fatal dodge acp att odef hp mp upgrade "
    "update_date item_num name item_image item_price item_level item_kind_type item_put_type "
    "item_type item_inven_type isnew num item_limit j_item_index j_limit j_list item_jc "
    "item_content hit b_min b_max b_def special i_hp hash";
constexpr std::string_view kHeroColumns =
    "unit_idx u_idx u_exp u_nextexp u_lev u_skill1 u_skill1_lv u_skill2 u_skill2_lv u_skill3 "
    "u_skill3_lv isbattle s_num s_job s_img s_image_num s_name s_att s_def s_hp s_mp s_cri s_fatal "
    "s_dodge s_acp s_counter isinquiry inquiry_finish s_class s_hit skill_lv_max action_grp "
    "s_att_type s_up_att s_up_def s_up_hp s_sex u_buildup_lv hash";
constexpr std::string_view kPetColumns =
    "pet_index pet_exp pet_lv e_point upgrade up_index is_arena user_index pet_class max_exp isnew "
    "hash";

StoreTable serverTable(Database& database, std::string_view stem, int server,
                       std::string_view columns) {
    return {database, {.name = fmt::format("{}_{}", stem, server), .columns = columns}};
}

}  // namespace

LocalStore::LocalStore(const std::filesystem::path& documents)
    : file_(Database::openOrReplace(documents / kFileName)),
      memory_(Database::inMemory()),
      startRecord(file_, {.name = "varn_battle_ing", .columns = "content"}),
      loginId(file_, {.name = "varn_login_id", .columns = "content"}),
      preferences(file_, {.name = "varn_etc", .columns = "auto inven speed"}),
      battleMap(file_, {.name = "varn_battle_map", .columns = "server version content"}),
      siegePresets(file_, {.name = "varn_guild_position", .columns = "server content"}),
      tutorial(file_, {.name = "varn_tutorial", .columns = kTutorialColumns}),
      help(file_, {.name = "varn_help", .columns = "contents cate1 cate2 h_idx"}),
      formations(memory_, {.name = "varn_position_option", .columns = "idx position"}),
      items(memory_, {.name = "varn_item_inventory",
                      .key = "item_id",
                      .columns = kItemColumns,
                      .unique = "idx"}),
      heroes(memory_, {.name = "varn_unit", .columns = kHeroColumns}),
      pets(memory_, {.name = "varn_pet", .columns = kPetColumns}),
      petBook(memory_, {.name = "varn_petbook", .columns = "pet_index reward_yn max_yn hash"}),
      parties_{serverTable(file_, "varn_battle_position", 1, kPartyColumns),
               serverTable(file_, "varn_battle_position", 2, kPartyColumns)},
      raidParties_{serverTable(file_, "varn_worldboss_position", 1, kRaidPartyColumns),
                   serverTable(file_, "varn_worldboss_position", 2, kRaidPartyColumns)} {}

void LocalStore::selectServer(int number) {
    if (number < 1 || number > kServers) {
        log::error("there is no game server {}", number);
        return;
    }
    server_ = number;
}

}  // namespace brimhold
