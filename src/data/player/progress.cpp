/*
 * Keeps story progress, open chapters, duel rules and the attendance reply in signed files, and
 * the world boss windows, calendar switch and next midnight in memory only. `load` spreads the
 * login data over both. The getters read their file anew on each call, so a setter's effect shows
 * at once. `beginDay` sets the midnight against which `dayIsOver` and `nextMidnight` measure;
 * until then it is the largest possible time, so no day ends.
 */
#include "data/player/progress.h"

#include "core/seconds.h"
#include "core/storage/signed_files.h"
#include "data/wire.h"

namespace brimhold {
namespace {

constexpr std::string_view kDungeonFile = "varn_my_dungeon";
constexpr std::string_view kOpenChapterFile = "varn_open_chapter";
constexpr std::string_view kSuddenDeathFile = "suddendeath_phasedata";
constexpr std::string_view kAttendanceFile = "daily_info";

// That on which summer time ends.
constexpr ServerSeconds kLongestDay = kDay + kHour;
// The client's idea of the server's time may be a second off, and must not be early.
constexpr ServerSeconds kMidnightMargin = 3;

template <typename Value>
Value readStored(const SignedFiles& files, std::string_view file) {
    return readLeniently<Value>(files.readJson(file), file);
}

// Writes only a value that is present. An empty list counts as present and replaces what is
// stored, so a caller that wants to ignore one must check for it first.
template <typename Value>
void keep(const SignedFiles& files, std::string_view file, const std::optional<Value>& value) {
    if (value) {
        files.writeJson(file, toJson(*value));
    }
}

}  // namespace

void ChapterProgress::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, m_dungeon, m_is_clear)
}

void OpenChapter::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, o_chapter)
    f.isOne("isopen", isopen);
}

void WorldBossWindow::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, w_idx, open_h, open_m, close_h, close_m)
}

void SuddenDeathRules::Phase::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, time, defence, heal)
}

void SuddenDeathRules::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, info, msg)
}

void Schedules::fields(Fields& f) {
    // Another truth, such as 1, does not switch the calendar.
    attendance30_use = f.find("attendance30_use") == Json(true);
    BRIMHOLD_EACH_FIELD(f, world_time, myDungeon, openChapter, suddendeath_phasedata)
}

std::vector<ChapterProgress> Progress::getMyDungeon() const {
    return readStored<std::vector<ChapterProgress>>(files_, kDungeonFile);
}

// Looks the chapter up by its number, not its position, so the stored list may have gaps. A
// chapter without an entry has 0 stages cleared.
int Progress::stagesCleared(int chapter) const {
    const std::vector<ChapterProgress> chapters = getMyDungeon();
    const auto found = std::ranges::find(chapters, chapter, &ChapterProgress::m_dungeon);
    return found == chapters.end() ? 0 : found->m_is_clear;
}

void Progress::setMyDungeon(const std::optional<std::vector<ChapterProgress>>& myDungeon) {
    keep(files_, kDungeonFile, myDungeon);
}

std::vector<OpenChapter> Progress::openChapters() const {
    return readStored<std::vector<OpenChapter>>(files_, kOpenChapterFile);
}

void Progress::setOpenChapters(const std::optional<std::vector<OpenChapter>>& openChapter) {
    // The first chapter is always open, so an empty list says nothing.
    if (openChapter && !openChapter->empty()) {
        keep(files_, kOpenChapterFile, openChapter);
    }
}

void Progress::markChapterSeen(int chapter) {
    std::vector<OpenChapter> chapters = openChapters();
    // Entries are found by position, chapter 3 at index 2, and `o_chapter` is not consulted. A
    // number outside the list changes nothing and writes no file.
    if (chapter >= 1 && chapter <= std::ssize(chapters)) {
        chapters[chapter - 1].isopen = false;
        setOpenChapters(chapters);
    }
}

SuddenDeathRules Progress::suddenDeath() const {
    return readStored<SuddenDeathRules>(files_, kSuddenDeathFile);
}

Json Progress::storedDailyEvent() const {
    return files_.readJson(kAttendanceFile);
}

void Progress::setDailyEvent(const Json& reply) {
    files_.writeJson(kAttendanceFile, reply);
}

// The calendar switch and the boss windows are overwritten at every login, even by defaults, while
// the three optional parts replace their files only when the login brought them.
void Progress::load(const Schedules& loginData) {
    attendance30_use_ = loginData.attendance30_use;
    world_time_ = loginData.world_time;
    setMyDungeon(loginData.myDungeon);
    setOpenChapters(loginData.openChapter);
    keep(files_, kSuddenDeathFile, loginData.suddendeath_phasedata);
}

void Progress::beginDay(ServerSeconds now, ServerSeconds midnight) {
    // Accepts a midnight only if it lies ahead, by at most 25 hours. Anything else, such as 0 or a
    // time already past, is replaced by one day from `now`.
    const bool endsToday = midnight > now && midnight <= now + kLongestDay;
    // With `now` at 1000 and `midnight` at 5000, this gives 5003; with `midnight` at 0, it gives
    // 1000 + kDay + 3.
    midnight_ = (endsToday ? midnight : now + kDay) + kMidnightMargin;
}

ServerSeconds Progress::nextMidnight(ServerSeconds now) const {
    // Steps on in whole days from the stored midnight, margin included, to the first one strictly
    // after `now`. Exactly at `midnight_` the division gives 0 and the result is one day later;
    // two and a half days past, it gives 2 and the result is the third day. `midnight_` itself
    // does not change, so `dayIsOver` stays true until `beginDay` is called again.
    return dayIsOver(now) ? midnight_ + ((now - midnight_) / kDay + 1) * kDay : midnight_;
}

}  // namespace brimhold
