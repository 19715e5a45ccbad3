/*
 * Suspends and resumes the engine and checks what an absence leaves behind: which notifications
 * wait on the device or go to the bridge, and whether the game goes on or starts again at the logo
 * page. Two clocks matter. The server clock decides how far a reminder has counted down and
 * whether it is night, while the length of an absence is measured on the engine's clock, where a
 * new date does not count.
 */
#include <ctime>

#include "core/seconds.h"
#include "engine/device/device.h"
#include "shell/bridge/local_bridge.h"
#include "shell/env.h"
#include "shell/net/loading_overlay.h"
#include "shell/net/net.h"
#include "shell/routes/login.h"
#include "shell/time/server_clock.h"
#include "tests/shell/services/shell_test.h"

namespace brimhold {
namespace {

class LifecycleTest : public ShellTest {
protected:
    void setLocalTime(int hour, int minute) {
        // The year counts from 1900 and the unset month is January, so this is 10 January 2030.
        // The -1 lets mktime work out summer time itself, which keeps the given hour right in the
        // machine's own time zone.
        std::tm local{
            .tm_min = minute, .tm_hour = hour, .tm_mday = 10, .tm_year = 130, .tm_isdst = -1};
        game().serverClock.set(std::mktime(&local));
    }

    // The delays of the notifications that the device holds during a suspend.
    std::vector<int> delaysWhileAway() {
        engine().suspend();
        std::vector<int> delays;
        for (const auto& scheduled : game().device.notifications.pending()) {
            // Due times lie on the scale of uptime, and rounding removes the fraction of a second.
            delays.push_back(
                static_cast<int>(std::lround(scheduled.due - engine().clock.uptime())));
        }
        engine().resume();
        EXPECT_THAT(game().device.notifications.pending(), IsEmpty());
        return delays;
    }

    void stayAway(double seconds) {
        engine().suspend();
        engine().clock.passWithoutFrames(seconds);
        engine().resume();
    }
};

TEST_F(LifecycleTest, RemindersCountDownAndKeepQuietAtNight) {
    constexpr int kFiveDays = 432000;
    game().reminders.restart();
    setLocalTime(8, 0);
    game().reminders.localPush(Reminder::ApFull, 70);
    game().reminders.localPush(Reminder::BpFull, 120);
    setLocalTime(8, 1);
    // A minute later, 10 seconds are left of the first reminder and 60 of the second. The 10
    // seconds give no notification. The five days are 5 * 86400 seconds.
    EXPECT_THAT(delaysWhileAway(), ElementsAre(60, kFiveDays));

    setLocalTime(22, 59);
    EXPECT_THAT(delaysWhileAway(), ElementsAre(kFiveDays));
    game().env.gameSetting.alarm = false;
    EXPECT_THAT(delaysWhileAway(), IsEmpty());

    game().env.gameSetting.alarm = true;
    for (const int hour : {7, 23}) {
        setLocalTime(hour, 30);
        EXPECT_THAT(delaysWhileAway(), IsEmpty());
    }
}

TEST_F(LifecycleTest, TheBridgeGetsTheRemindersAtAnyHour) {
    begin({.editSettings = [](Settings& settings) { settings.bridge = "local"; }});
    const auto& calls = dynamic_cast<LocalBridge&>(game().bridge).calls();
    game().reminders.restart();
    setLocalTime(3, 0);
    game().reminders.localPush(Reminder::BpFull, 120);

    // A count and not an iterator, since calls grows during the suspend and that could invalidate
    // an iterator.
    const auto before = std::ssize(calls);
    engine().suspend();
    EXPECT_THAT(std::vector(calls.begin() + before, calls.end()),
                ElementsAre("registerLocalPush 2", "registerLocalPush 4"));
    engine().resume();
    EXPECT_EQ(calls.back(), "unregisterLocalPush 5");
}

TEST_F(LifecycleTest, OnlyALongAbsenceRestartsTheGame) {
    game().env.sessionTime = 300;
    stayAway(300);
    for (const auto page : {"normalBattle", "introRegister"}) {
        visit(page);
        stayAway(9000);
        EXPECT_EQ(driver().page(), page);
    }

    visit("base");
    game().popups.notice(scope(), "Still here?", note("popup"));
    game().lifecycle.onLeave.connect(scope(), note("chat closed"));
    // One second more than the sessionTime of 300. The popup is closed unanswered, so its own note
    // is missing below.
    stayAway(301);
    EXPECT_EQ(driver().page(), "logo");
    EXPECT_THAT(noted(), ElementsAre("chat closed"));
    EXPECT_EQ(game().popups.confirmCount(), 0);
    EXPECT_FALSE(game().topBar.isShown());
    EXPECT_THAT(game().sound.getBgmArr(), IsEmpty());
}

TEST_F(LifecycleTest, WhatBelongsToOnePlayerEndsWithTheSession) {
    constexpr auto kPath = "/game/item/getMyDailyMission";
    game().reminders.localPush(Reminder::ExplorationDone, 5000);
    game().data.battle.buster = true;
    server().spoil(kPath, standin::Spoil::Drop);
    game().net.send<Granted>(scope(), {.url = kPath});
    // The dropped request is now waiting to be repeated. The 4 seconds at the end outlast that
    // wait, so a count of 1 shows that the repeat was called off.
    driver().wait(1000);
    EXPECT_TRUE(game().loadingOverlay.isShown());

    game().lifecycle.leaveFor(route::Logo{});
    EXPECT_FALSE(game().loadingOverlay.isShown());
    EXPECT_EQ(game().reminders.secondsUntil(Reminder::ExplorationDone), 0);
    EXPECT_FALSE(game().data.battle.buster);
    driver().wait(4000);
    EXPECT_EQ(server().requestCount(kPath), 1);
}

TEST_F(LifecycleTest, ASleepingMachineIsAnAbsenceAndANewDateIsNone) {
    visit("arena");
    for (const double days : {-400, 1, 400}) {
        engine().suspend();
        // The date jumps, once backwards, while hardly any time passes, so the page has to stay.
        engine().clock.setDate(engine().clock.settableDate() + days * kDay);
        engine().resume();
        driver().wait(100);
        EXPECT_EQ(driver().page(), "arena");
    }

    driver().sleep(static_cast<double>(game().env.sessionTime) + 1);
    EXPECT_EQ(driver().page(), "logo");
    driver().back();
    EXPECT_EQ(driver().page(), "logo") << "the pages of the old session are out of reach";
}

}  // namespace
}  // namespace brimhold
