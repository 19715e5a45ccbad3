// The requests of the dormant screens.
#pragma once

#include "data/player/battle_memory.h"
#include "data/player/formations.h"
#include "legacy/screens/clinic/cures.h"
#include "shell/net/request.h"

namespace brimhold {
class Scope;
struct Game;
}  // namespace brimhold

namespace brimhold::legacy {

struct Notice {
    std::string subject;
    std::string image_url;  // "/notices/NAME", or empty.
    std::string content;    // "@n" separates its lines.
    std::string f_color;    // Of the lines: "#rrggbb".
    double sort = 0;
    BRIMHOLD_FIELDS(subject, image_url, content, f_color, sort)
};

struct NoticeListReply {
    std::vector<Notice> notice_list;
    BRIMHOLD_FIELDS(notice_list)
};

struct NewPlayer {
    Id p_idx = 0;
    std::string p_idx_hash;
    BRIMHOLD_FIELDS(p_idx, p_idx_hash)

    bool isWhole() const { return p_idx != 0 && !p_idx_hash.empty(); }
};

namespace api {

// Keeps the reply as the start record.
void dungeonSet(Game& game, Scope& scope, int chapter, int stage, const PartySlots& party,
                Handler<BattleStart> handler);
void getNoticeList(Game& game, Scope& scope, Handler<NoticeListReply> handler);
// Whoever is named is the player from then on.
void settingPersonal(Game& game, Scope& scope, const std::string& nickname,
                     Handler<NewPlayer> handler);
// Stores the cure that has begun.
void cure(Game& game, Scope& scope, Id unit_idx, CureType c_type, Handler<Cure> handler);

}  // namespace api
}  // namespace brimhold::legacy
