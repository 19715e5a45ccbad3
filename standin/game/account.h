// Everything that is saved of one player. Members that go to the client keep their wire names.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/json.h"
#include "data/codes.h"

namespace brimhold {
class Fields;
}

namespace brimhold::standin {

inline constexpr int kStagesPerChapter = 10;
inline constexpr int kPartySize = 4;
inline constexpr int kLastTutorialStep = 14;

// Points that grow back one at a time up to a maximum. Gifts may lift them above it.
struct Stamina {
    int points = 0;
    int maximum = 0;
    int interval = 1;  // seconds for each point
    ServerSeconds nextAt = 0;

    void growUntil(ServerSeconds now);
    void fields(Fields& f);
};

struct OwnedHero {
    int unit_idx = 0;
    int u_idx = 0;  // its row of Unit.tsv
    int u_lev = 1;
    int u_exp = 0;  // within the level
    int u_skill1_lv = 1;
    int u_skill2_lv = 1;
    int u_buildup_lv = 0;  // step of evolution
    int isbattle = 0;
    int s_num = 0;  // place in the arena party, 0 for none
    int isinquiry = 0;
    ServerSeconds inquiry_finish = 0;

    bool operator==(const OwnedHero&) const = default;
    void fields(Fields& f);
};

// A piece of gear or a stack. Its values are those before enhancement.
struct OwnedItem {
    int idx = 0;
    int id = 0;  // its row of Item.tsv
    int itemClass = 1;
    int item_num = 1;
    int upgrade = 0;
    int unit_index = 0;    // who wears it
    int j_item_index = 0;  // the gear that this jewel is set in
    ServerSeconds update_date = 0;
    int mindmg = 0;
    int maxdmg = 0;
    int def = 0;
    int i_hp = 0;
    int special = 0;
    std::map<std::string, int> options;  // by the names of kItemOptions
    std::vector<int> j_limit;            // the shape of each socket
    std::vector<int> j_list;             // the jewel in each socket, 0 for none

    bool isLoose() const { return unit_index == 0 && j_item_index == 0; }
    bool operator==(const OwnedItem&) const = default;
    void fields(Fields& f);
};

inline constexpr std::array<const char*, 9> kItemOptions{"att",   "odef",  "hp",  "mp", "cri",
                                                         "fatal", "dodge", "acp", "hit"};

struct OwnedPet {
    int up_index = 0;
    int pet_index = 0;  // its row of Pet.tsv
    int pet_lv = 1;
    int pet_exp = 0;  // within the level
    int upgrade = 0;
    int e_point = 0;
    int is_arena = 0;

    void fields(Fields& f);
};

struct PetBookPage {
    int pet_index = 0;
    int reward_yn = 0;
    int max_yn = 0;

    void fields(Fields& f);
};

struct FormationSlot {
    int position_stat = 1;
    int position_grade = 0;
    int p_level = 1;

    void fields(Fields& f);
};

using FormationSlots = std::array<FormationSlot, kPartySize>;

// A gift or a price: {RewardType::Gold, 500} or {RewardType::Item, 3, kLuckyStone}.
struct Goods {
    RewardType type = RewardType::None;
    int amount = 0;
    int itemId = 0;

    void fields(Fields& f);
};

struct Letter {
    int m_idx = 0;
    std::string subject;   // a message key
    std::string argument;  // for the message's placeholder
    Goods gift;
    OwnedItem piece;       // the gift itself, where it was rolled before; its id is 0 otherwise
    int subject_type = 0;  // picks the picture
    std::string subject_img;
    ServerSeconds dt_reg = 0;

    void fields(Fields& f);
};

struct Friendship {
    int p_idx = 0;  // a computer player
    ServerSeconds bp_cooltime_at = 0;

    void fields(Fields& f);
};

struct Account {
    int p_idx = 0;
    std::string p_idx_hash;  // what the client shows to prove that it signed in
    std::string user_id;
    std::string p_username;  // empty until a beginner has chosen one
    ServerSeconds createdAt = 0;
    int lastId = 0;  // heroes, items, pets and letters share one series of ids
    int day = 0;     // the day of the last request

    std::int64_t gold = 0;
    std::int64_t ruby = 0;
    std::int64_t honor = 0;
    std::int64_t friendship = 0;
    std::int64_t spirit = 0;
    Stamina ap;
    Stamina bp;
    int p_inventory = 0;
    int nest_slot = 0;

    // When each of these ends.
    ServerSeconds p_exp_buff = 0;
    ServerSeconds p_gold_buff = 0;
    ServerSeconds p_skip_buff = 0;
    ServerSeconds p_month_buff = 0;

    int p_tutorial = 0;
    std::vector<int> storySteps;  // the steps of the guide, beyond the main ones, that are done
    bool pushAlarm = true;
    bool blocksMessages = false;
    bool showsPicture = true;
    bool namedRecommender = false;
    bool withdrawn = false;  // the account is deleted when the request ends

    std::vector<OwnedHero> heroes;
    std::vector<OwnedItem> items;
    std::vector<OwnedPet> pets;
    std::vector<PetBookPage> petBook;
    std::vector<FormationSlots> formations;
    int arenaFormation = 1;  // counted from 1
    int freeRerollDay = 0;   // the day on which the free reroll of a formation was last used
    std::vector<int> stagesCleared;  // one entry for each open chapter
    std::vector<Letter> mail;
    std::vector<Friendship> friends;

    std::map<std::string, std::int64_t> deeds;       // see count()
    std::map<std::string, std::int64_t> deedsToday;  // emptied at midnight
    Json areas;                                      // see Context::state()

    int openChapters() const { return static_cast<int>(stagesCleared.size()); }
    int nextId() { return ++lastId; }
    void fields(Fields& f);
};

}  // namespace brimhold::standin
