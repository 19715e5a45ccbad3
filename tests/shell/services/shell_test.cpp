/*
 * Builds the logged-in client that the shell tests share and gives them short ways to move, step
 * and record. begin() starts the game and logs in, swaps the real pages for blank ones, and then
 * visits the base page. After that, notes and effect sounds gather in two lists that the tests
 * read and clear. Page, canvas and scope lookups prefer the overlay when one is open.
 */
#include "tests/shell/services/shell_test.h"

#include "data/store/local_store.h"
#include "engine/audio/audio.h"
#include "shell/page.h"
#include "shell/routes/battle.h"
#include "shell/routes/conquest.h"
#include "shell/routes/formation.h"
#include "shell/routes/items.h"
#include "shell/routes/lobbies.h"
#include "shell/routes/login.h"
#include "shell/routes/shop.h"
#include "shell/routes/social.h"

namespace brimhold {
namespace {

class WindowPage : public Page {
public:
    using Page::Page;

    void create() override { addWindow({.title = "Gift Box", .help = HelpTopic::Shop}); }
};

// The fold expression registers one plain Page for each route type, using a default-built route as
// its key.
template <class... Routes>
void addBlankPages(PageTable& table) {
    (table.add<Page>(Routes{}), ...);
}

}  // namespace

void ShellTest::begin(drive::DriverOptions options) {
    // A scope from an earlier begin() is tied to the clock of that engine, so it is dropped before
    // start() sets up another.
    scope_.reset();
    start(std::move(options));
    login();
    setTutorial({});

    using namespace route;
    game().pageTable = {};
    addBlankPages<Base, Logo, LoginCha, IntroRegister, Dungeon, Arena, Market, Inventory2,
                  ArenaInventory, NormalBattle, MovepageScene, ForgeSetting, ItemCreate, CtfBattle,
                  Friends, GameSetting>(game().pageTable);
    game().pageTable.add<WindowPage>(GiftBox{});
    game().shell.clearAllRootGroup();
    // The table must be filled by now, because a move to an unregistered page is refused.
    game().navigation.restart();
    visit("base");

    // Connecting last keeps sounds from the login and the first visit out of what tests hear.
    scope_ = std::make_unique<Scope>(engine().clock);
    game().audio.onEffect.connect(*scope_, [this](const std::filesystem::path& file) {
        sounds_.push_back(file.stem().string());
    });
}

void ShellTest::visit(std::string_view page) {
    // The page's kind in the table decides whether it opens as an overlay, so callers need just
    // the name.
    game().navigation.movePage({Route::named(page), fade(100),
                                game().pageTable.kind(std::string(page)) == PageKind::Overlay});
    driver().settle();
}

std::vector<std::string> ShellTest::stack() {
    std::vector<std::string> names;
    for (const Route& route : game().navigation.current_scene()) {
        names.push_back(route.page());
    }
    return names;
}

Canvas ShellTest::canvas() {
    const Pages& pages = engine().pages;
    return {game(), (pages.overlay() != nullptr ? pages.overlay() : pages.page())->view()};
}

Scope& ShellTest::scope() {
    const Pages& pages = engine().pages;
    return (pages.overlay() != nullptr ? pages.overlay() : pages.page())->scope();
}

void ShellTest::steps(int frames) {
    for (int frame = 0; frame < frames; ++frame) {
        driver().step();
    }
}

// Replaces the whole stored tutorial: the old rows are removed first, and an empty list leaves
// none.
void ShellTest::setTutorial(const std::vector<TutorialPage>& pages) {
    StoreTable& table = game().data.store().tutorial;
    table.remove();
    for (const TutorialPage& page : pages) {
        table.dbinsert(toJson(page));
    }
}

Action ShellTest::note(std::string word) {
    return [this, word = std::move(word)] { ran_.push_back(word); };
}

}  // namespace brimhold
