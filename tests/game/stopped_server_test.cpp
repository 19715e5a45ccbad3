// Stops the server in the middle of a purchase, and brings it back on the same port.
#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <iostream>
#include <optional>
#include <thread>

#include "core/random.h"
#include "core/storage/database.h"
#include "core/storage/files.h"
#include "tests/game/child_process.h"
#include "tests/game/run_length.h"
#include "tests/game/stone_purchase.h"
#include "tests/support/game_test.h"

namespace brimhold {
namespace {

// The client tries again by itself after the first, and asks the player during the second.
constexpr Millis kShortOutage = 1000;
constexpr Millis kLongOutage = 60'000;

// Holds a free port without listening, so that no other test is given it while the server is away.
class ReservedPort {
public:
    // The port in address_ starts at 0, which lets the system pick a free one; getsockname then
    // writes the chosen number back for number() to read.
    ReservedPort() {
        const int yes = 1;
        // Has to come before bind. Linux lets a second socket with this option bind the same port
        // as long as none is listening on it.
        setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        auto* address = reinterpret_cast<sockaddr*>(&address_);
        socklen_t size = sizeof address_;
        EXPECT_EQ(bind(socket_, address, size), 0);
        getsockname(socket_, address, &size);
    }
    ~ReservedPort() { close(socket_); }
    // A copy would close the same socket twice.
    ReservedPort(const ReservedPort&) = delete;
    ReservedPort& operator=(const ReservedPort&) = delete;

    int number() const { return ntohs(address_.sin_port); }

private:
    int socket_ = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address_{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
};

// Port, data folder and client settings outlive each server, so the next one, in this process or
// as a child, takes over the saved game where the client looks for it.
class StoppedServer : public GameTest {
protected:
    standin::ServerOptions serverOptions() const {
        return {.dataDir = scratch_.path(), .port = port_.number()};
    }

    void startProcess() {
        // The server writes the settings anew when it is ready, and takes its keys from the old.
        std::error_code missing;
        // On the first start there is no file yet; the call then returns an error value instead of
        // throwing, and the wait below ends once the file appears.
        const auto written = last_write_time(config_, missing);
        process_.emplace(std::vector<std::string>{BRIMHOLD_STANDIN, "--account", "veteran",
                                                  "--data-dir", scratch_.path(), "--port",
                                                  std::to_string(port_.number())});
        // Also ends when the process dies, so a failed start does not hang the test.
        while (process_->running() && last_write_time(config_, missing) == written) {
            ChildProcess::pause();
        }
    }

    void goShopping() {
        start({.config = config_});
        login();
        play(kOpenShop);
    }

    // Kills the server when it has worked that long on the order, or else just after its reply.
    void orderAndKill(std::chrono::nanoseconds work) {
        // Measured in the server's processor time, not by the clock, so its idle waiting does not
        // count.
        const auto end = process_->processorTime() + work;
        // On leaving the function the jthread asks for a stop and joins. The server has therefore
        // been told to die before orderAndKill returns, whichever condition ended the loop.
        const std::jthread killer([&](const std::stop_token& answered) {
            while (!answered.stop_requested() && process_->processorTime() <= end) {
                ChildProcess::pause();
            }
            process_->kill();
        });
        play(kOrderStone);
    }

    void finishPurchase() {
        // Only an outage long enough for the client to ask the player leaves this message up.
        if (driver().showsText("cannot be reached")) {
            driver().tap("button_ok");
        }
        play(kTakeStone);
    }

    std::filesystem::path savedGame() const { return scratch_.path() / "veteran.sqlite"; }

    std::optional<ChildProcess> process_;

private:
    ReservedPort port_;
    files::ScratchFolder scratch_;
    // Built from scratch_, so it must be declared after it.
    const std::filesystem::path config_ = scratch_.path() / "client.toml";
};

TEST_F(StoppedServer, APurchaseWhoseReplyNeverLeftIsChargedOnce) {
    std::optional<standin::Server> server(serverOptions());
    goShopping();
    for (const Millis outage : {kShortOutage, kLongOutage}) {
        const Purse before = Purse::heldBy(driver());
        server->spoil(kPurchasePath, standin::Spoil::Drop);
        play(kOrderStone);
        // The order was carried out and only its reply was lost: the server is one stone ahead of
        // the client. The repeated request must close that gap without a second charge.
        ASSERT_EQ(Purse::keptBy(*server), before.afterBuying(1));
        server.reset();
        driver().wait(outage);
        EXPECT_EQ(Purse::heldBy(driver()), before);

        server.emplace(serverOptions());
        finishPurchase();
        EXPECT_EQ(Purse::heldBy(driver()), before.afterBuying(1));
        EXPECT_EQ(Purse::keptBy(*server), before.afterBuying(1));
    }
}

TEST_F(StoppedServer, KilledAtAnyMomentItChargesEachPurchaseOnce) {
    startProcess();
    goShopping();
    // One undisturbed purchase shows how much processor time an order takes, and the kills below
    // are scaled by it.
    const auto idle = process_->processorTime();
    play(kOrderStone);
    const auto work = process_->processorTime() - idle;
    finishPurchase();

    Random random(firstSeed());
    const int kills = fromEnvironment("BRIMHOLD_KILLS", 10);
    int unanswered = 0;
    Purse expected = Purse::heldBy(driver());
    for (int kill = 0; kill < kills; ++kill) {
        // A server that has just started takes longer.
        orderAndKill(duration_cast<std::chrono::nanoseconds>(work * random.real(0, 2)));
        driver().wait(random.chance(0.5) ? kShortOutage : kLongOutage);
        // A purse that has not changed tells that no reply arrived. This is counted for the last
        // line of output only.
        unanswered += Purse::heldBy(driver()) == expected ? 1 : 0;
        startProcess();
        finishPurchase();
        // One purchase a round, whether the kill came before the reply or after it.
        expected = expected.afterBuying(1);
        ASSERT_EQ(Purse::heldBy(driver()), expected);
    }
    process_->kill();
    standin::Server survivor(serverOptions());
    EXPECT_EQ(Purse::keptBy(survivor), expected);
    std::cout << fmt::format("{} of {} kills came before the reply\n", unanswered, kills);
}

TEST_F(StoppedServer, WhatItCannotSaveItRefusesAndSaysWhy) {
    startProcess();
    goShopping();
    const Purse before = Purse::heldBy(driver());
    // The two taps close the message and the order, so that kOrderStone can be played again from
    // the same page.
    const auto expectRefusal = [&](std::string_view reason) {
        play(kOrderStone);
        driver().waitText(reason);
        play("tap button_ok\ntap button_cancel");
        EXPECT_EQ(Purse::heldBy(driver()), before);
    };
    {
        Database backup = Database::open(savedGame());
        // In SQLite a plain BEGIN takes no lock yet; the SELECT is what makes this a reader that
        // stands in the way of the server's writing.
        backup.execute("BEGIN; SELECT * FROM accounts");
        expectRefusal("another program");
    }
    process_->limitFileSize(1);
    expectRefusal("disk is full");
    // Lifted again, as the purchase below has to be saved.
    process_->limitFileSize(RLIM_INFINITY);

    play(kOrderStone);
    finishPurchase();
    process_->kill();
    standin::Server survivor(serverOptions());
    // One purchase in all: neither refused order may turn up in the saved game.
    EXPECT_EQ(Purse::keptBy(survivor), before.afterBuying(1));
}

}  // namespace
}  // namespace brimhold
