#include "shell/lifecycle/reminders.h"

#include <ctime>

#include "core/settings.h"
#include "engine/device/device.h"
#include "shell/bridge/bridge.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/time/server_clock.h"
#include "texts/lib_tovik.h"

namespace brimhold {
namespace {

constexpr std::int64_t kLongAbsence = 5 * 24 * 60 * 60;
// Anything sooner would arrive while the player is still looking.
constexpr std::int64_t kShortestDelay = 10;
constexpr int kFirstWakingHour = 8;
constexpr int kLastWakingHour = 22;

struct Wording {
    Reminder reminder;
    std::span<const TextId> forBridge;
    TextId forDevice;
};

namespace words = text::lib_tovik;

constexpr Wording kWordings[] = {
    {Reminder::ApFull, words::kApReminder, words::kChargeAp},
    {Reminder::BpFull, words::kBpReminder, words::kChargeBp},
    {Reminder::ExplorationDone, words::kExplorationReminder, words::kInquiryComplete},
    {Reminder::LongAbsence, words::kAbsenceReminder, words::kHeroWait},
    {Reminder::StonesReady, words::kStonesReminder, words::kMakeStone},
};

bool isWakingHour(std::time_t time) {
    std::tm local{};
    localtime_r(&time, &local);
    return local.tm_hour >= kFirstWakingHour && local.tm_hour <= kLastWakingHour;
}

}  // namespace

void Reminders::localPush(Reminder reminder, std::int64_t seconds) {
    due_[reminder] = game_.serverClock.t() + seconds;
}

std::int64_t Reminders::secondsUntil(Reminder reminder) const {
    if (reminder == Reminder::LongAbsence) {
        return kLongAbsence;
    }
    const auto due = due_.find(reminder);
    if (due == due_.end()) {
        return 0;
    }
    return std::max<std::int64_t>(due->second - game_.serverClock.t(), 0);
}

void Reminders::schedule() {
    for (const Wording& wording : kWordings) {
        const std::int64_t seconds = secondsUntil(wording.reminder);
        if (seconds <= kShortestDelay) {
            continue;
        }
        if (game_.bridge.present()) {
            const auto lines = game_.texts.list(wording.forBridge);
            game_.bridge.registerLocalPush(static_cast<int>(wording.reminder), seconds,
                                           {lines[0], lines[1], lines[2]});
        } else {
            brimholdPushAdd(wording.reminder, seconds, game_.texts(wording.forDevice));
        }
    }
}

void Reminders::withdraw() {
    for (const Wording& wording : kWordings) {
        game_.bridge.unregisterLocalPush(static_cast<int>(wording.reminder));
    }
    brimholdPushRemove();
}

void Reminders::restart() {
    brimholdPushRemove();
    due_.clear();
}

void Reminders::brimholdPushAdd(Reminder reminder, std::int64_t seconds, const std::string& text) {
    if (!isWakingHour(game_.serverClock.t())) {
        return;
    }
    auto& notifications = game_.device.notifications;
    notifications.cancel(pushArr_[reminder]);
    pushArr_[reminder] = notifications.schedule(
        static_cast<double>(seconds),
        {.text = text, .sound = game_.settings.resource_dir / "sound/AP_BP.ogg"});
}

void Reminders::brimholdPushRemove() {
    for (const auto& [reminder, id] : pushArr_) {
        game_.device.notifications.cancel(id);
    }
    pushArr_.clear();
}

}  // namespace brimhold
