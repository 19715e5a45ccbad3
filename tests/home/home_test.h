// What the tests of the home screen share.
#pragma once

#include <gmock/gmock.h>

#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/home.h"
#include "shell/time/server_clock.h"
#include "tests/support/game_test.h"
#include "texts/base.h"

namespace brimhold::home {

namespace words = text::base;

// Starts each test on a logged-in client and gives access to the page and to the client's own
// data. Tests that need other settings replace SetUp, start the client themselves and then log in.
class HomeTest : public GameTest {
protected:
    void SetUp() override { login(); }

    ServerSeconds now() { return game().serverClock.t(); }

    // These two change only what the client knows.
    void change(const std::function<void(Personal&)>& edit) {
        game().data.player.personalSet(edit);
    }
    void openChapters(int count) {
        std::vector<OpenChapter> chapters;
        // Numbers the chapters from 1: a count of 3 gives 1, 2 and 3, and 0 gives an empty list.
        for (int chapter = 1; chapter <= count; ++chapter) {
            chapters.push_back({.o_chapter = chapter});
        }
        game().data.progress.setOpenChapters(chapters);
    }

    // Builds the page anew.
    void comeHome(route::Base params = {}) {
        game().navigation.movePage(std::move(params), fade(0));
        // Gives the new page a moment before the test looks at it.
        driver().wait(100);
    }

    void visitAnOverlay() { play("tap collection\nwait page collection\nback\nwait page base"); }
    // Looks the text up by its id, so a test does not repeat its wording.
    void waitFor(TextId text) { driver().waitText(game().texts(text)); }
};

}  // namespace brimhold::home
