// A fixture that has logged the veteran in, with short ways to the parties and to what was sent.
#pragma once

#include <gmock/gmock.h>

#include "core/json.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/formation.h"
#include "standin/game/form.h"
#include "standin/server.h"
#include "tests/support/game_test.h"

namespace brimhold::formation {

class FormationTest : public GameTest {
protected:
    void SetUp() override { login(); }

    Party party() { return data().formations.party(); }
    int hero(int index) { return data().heroes.all().at(index).unit_idx; }

    // The wait of 300 outlasts the fade of 200, so that the next tap does not meet a page still
    // fading in.
    void open(const Route& route) {
        game().navigation.openOverlay(route, fade(200));
        driver().waitPage(route.page());
        driver().wait(300);
    }

    // The taps of one call follow each other without settling in between. It settles only after
    // the last, so results are to be checked after the call.
    void tap(std::initializer_list<std::string_view> nodes) {
        for (const std::string_view node : nodes) {
            driver().tap(node);
        }
        driver().settle();
    }

    void confirm() {
        driver().tap("button_ok");
        driver().settle();
    }

    // Reads the latest request to the path, so look at it before another one to the same path goes
    // out.
    standin::Form sent(std::string_view path) { return standin::Form(server().lastRequest(path)); }

    void editPlayer(const std::function<void(Personal&)>& change) { data().player.edit(change); }
    // Puts the bag's size one below what it holds: with 30 items in it, the size becomes 29.
    void overfillBag() {
        editPlayer([this](Personal& p) { p.p_inventory = data().items.bagCount() - 1; });
    }

    void keepOpenChapters(int count) {
        std::vector<OpenChapter> chapters;
        for (int chapter = 1; chapter <= count; ++chapter) {
            chapters.push_back({.o_chapter = chapter});
        }
        data().progress.setOpenChapters(chapters);
    }
};

}  // namespace brimhold::formation
