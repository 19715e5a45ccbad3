// How far the player has come in the story, and the schedules that the login brought.
#pragma once

#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "core/fields.h"
#include "data/codes.h"

namespace brimhold {

class SignedFiles;

inline constexpr int kStagesInChapter = 10;

struct ChapterProgress {
    int m_dungeon = 0;   // The chapter.
    int m_is_clear = 0;  // Stages cleared.

    void fields(Fields& f);
};

struct OpenChapter {
    int o_chapter = 0;
    bool isopen = false;  // Newly opened: the world map has yet to show it.

    void fields(Fields& f);
};

// A daily window of the world boss, on the game's day clock (UTC+9).
struct WorldBossWindow {
    int w_idx = 0;
    int open_h = 0;
    int open_m = 0;
    int close_h = 0;
    int close_m = 0;

    void fields(Fields& f);
};

// How duels are forced to an end.
struct SuddenDeathRules {
    struct Phase {
        double time = 0;
        double defence = 0;
        double heal = 0;

        void fields(Fields& f);
    };

    std::vector<Phase> info;
    std::string msg;

    void fields(Fields& f);
};

// What the login data says of all this.
struct Schedules {
    bool attendance30_use = false;
    std::vector<WorldBossWindow> world_time;
    std::optional<std::vector<ChapterProgress>> myDungeon;
    std::optional<std::vector<OpenChapter>> openChapter;
    std::optional<SuddenDeathRules> suddendeath_phasedata;

    void fields(Fields& f);
};

// The setters keep what is stored when a reply has nothing new.
class Progress {
public:
    explicit Progress(SignedFiles& files) : files_(files) {}

    std::vector<ChapterProgress> getMyDungeon() const;
    int stagesCleared(int chapter) const;
    bool isChapterCleared(int chapter) const { return stagesCleared(chapter) >= kStagesInChapter; }
    void setMyDungeon(const std::optional<std::vector<ChapterProgress>>& myDungeon);

    // Chapter 1 comes first, so the length is also the highest open chapter.
    std::vector<OpenChapter> openChapters() const;
    void setOpenChapters(const std::optional<std::vector<OpenChapter>>& openChapter);
    // Notes that the world map has shown the opening of a chapter.
    void markChapterSeen(int chapter);

    SuddenDeathRules suddenDeath() const;

    // The last reply of the thirty-day attendance calendar, as its page reads it.
    template <class Reply = Json>
    std::optional<Reply> getDailyEvent() const {
        const Json stored = storedDailyEvent();
        return stored.isNull() ? std::nullopt : tryFromJson<Reply>(stored, "the calendar");
    }
    void setDailyEvent(const Json& reply);

    bool getUseAttendance30() const { return attendance30_use_; }
    const std::vector<WorldBossWindow>& getWorldBossTime() const { return world_time_; }

    void load(const Schedules& loginData);

    // What the server counts by the day, it counts anew from `midnight`.
    void beginDay(ServerSeconds now, ServerSeconds midnight);
    // Whether that has passed, so that what the client holds is yesterday's.
    bool dayIsOver(ServerSeconds now) const { return now >= midnight_; }
    // The server's first midnight after `now`.
    ServerSeconds nextMidnight(ServerSeconds now) const;

private:
    Json storedDailyEvent() const;

    SignedFiles& files_;
    bool attendance30_use_ = false;
    std::vector<WorldBossWindow> world_time_;
    ServerSeconds midnight_ = std::numeric_limits<ServerSeconds>::max();
};

}  // namespace brimhold
