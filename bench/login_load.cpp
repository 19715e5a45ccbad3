// How long the login data takes to store, against the least that any client would have to do.
#include <benchmark/benchmark.h>
#include <fmt/core.h>

#include "core/storage/database.h"
#include "core/storage/files.h"
#include "core/storage/signed_files.h"
#include "core/text/text.h"
#include "data/login_load.h"
#include "data/player_data.h"
#include "tests/data/sample_account.h"

namespace brimhold {
namespace {

// The reply to a returning player who owns that many items.
std::string replyText(std::int64_t itemCount, int gold = 0) {
    Json reply = sample::loginData();
    reply.edit("personal").set("p_gold", gold);
    for (int idx = 1; idx <= itemCount; ++idx) {
        reply.edit("item").push(sample::item(idx, sample::kSword, R"({
            "upgrade":1,"mindmg":100,"maxdmg":140,"j_limit":"1,3","j_list":"0,0"})"));
    }
    return reply.dump();
}

void clientLoad(benchmark::State& state) {
    const files::ScratchFolder folder;
    SignedFiles signedFiles(folder.path() / "documents", {"prefix", "suffix", "salt"});
    SignedFiles ownFiles(folder.path(), {"prefix", "suffix", "salt"});
    PlayerData data(signedFiles, ownFiles);
    const LoadOrigin origin{.build = 1, .serverUrl = "http://localhost"};
    // The player record is never the same twice, so its file has to be written at every login.
    std::string text = replyText(state.range(0), 1);
    std::string nextText = replyText(state.range(0), 2);

    bool stored = applyLoginLoad(data, sample::loginDataWithSpecs(), origin, 0);
    for ([[maybe_unused]] const auto pass : state) {
        prepareLoginLoad(data, origin);
        stored = applyLoginLoad(data, Json::parse(text).value(), origin, 0) && stored;
        text.swap(nextText);
    }
    if (!stored || data.items.bagCount() != state.range(0)) {
        state.SkipWithError("the items were not stored");
    }
}

// Parses the reply and inserts its items as they are, with one statement in one transaction.
void bareLoad(benchmark::State& state) {
    const std::string text = replyText(state.range(0));
    const Json example = sample::item(1, sample::kSword);
    std::vector<std::string> columns;
    for (const Json::Member& field : example.members()) {
        columns.push_back(field.first);
    }
    const std::vector<std::string> marks(columns.size(), "?");
    Database database = Database::inMemory();
    database.execute(fmt::format("CREATE TABLE items ({})", join(columns, ",")));
    Statement insert =
        database.prepare(fmt::format("INSERT INTO items VALUES ({})", join(marks, ",")));

    for ([[maybe_unused]] const auto pass : state) {
        const Json reply = Json::parse(text).value();
        Transaction transaction(database);
        database.run("DELETE FROM items");
        Json::List values;
        for (const Json& item : reply["item"].items()) {
            values.clear();
            for (const std::string& column : columns) {
                values.push_back(item[column]);
            }
            insert.run(values);
        }
        transaction.commit();
    }
}

BENCHMARK(clientLoad)
    ->Name("login_load/client")
    ->Arg(200)
    ->Arg(2000)
    ->Unit(benchmark::kMillisecond);
BENCHMARK(bareLoad)->Name("login_load/floor")->Arg(200)->Arg(2000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace brimhold
