// What an endpoint works with: the request, the player's account, the game data, time and chance.
// Whatever it changes is saved when it returns, and forgotten when it refuses or throws.
#pragma once

#include <fmt/core.h>

#include <functional>
#include <memory>

#include "core/fields.h"
#include "core/random.h"
#include "core/text/placeholders.h"
#include "standin/game/account.h"
#include "standin/game/form.h"
#include "standin/game/game_clock.h"
#include "standin/tables/table.h"

namespace brimhold::standin {

class Areas;

// Thrown by Context::refuse. The client gets {"error": true, "msg": ...}.
class Refusal : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// The number of the local calendar day in which a date lies, and the date with which one begins.
int dayOf(ServerSeconds date);
ServerSeconds startOfDay(int day);

// What does not change while the server runs.
struct World {
    const Tables& tables;
    const Areas& areas;
    std::filesystem::path cdnDir;
    std::string url;
    int chatPort = 0;  // 0 without a chat
    std::string cipherKey{};
    // Sends a player a frame of the chat.
    std::function<void(int p_idx, const Json& message)> tellInChat = [](int, const Json&) {};
};

struct Context {
    Context(const World& world, Account& account, Form form, Random& random,
            const GameClock& clock);

    const World& world;
    const Tables& tables;
    Account& account;
    const Form form;
    Random& random;
    const GameClock clock;
    const ServerSeconds now;
    const Language language;
    // The account as the request found it.
    const Account before;

    int today() const { return dayOf(clock.date); }
    // The moment at which today ends.
    ServerSeconds midnight() const { return clock.momentOf(startOfDay(today() + 1)); }

    // A text of content/data/messages in the player's language, with its %s and %d filled in.
    // "arena.seasonOver" is a row of arena.tsv; a key without a dot is one of common.tsv.
    template <class... Values>
    std::string message(std::string_view key, const Values&... values) const {
        return fillText(messageFormat(key), values...);
    }

    template <class... Values>
    [[noreturn]] void refuse(std::string_view key, const Values&... values) const {
        throw Refusal(message(key, values...));
    }

    // An area's own saved struct, which has BRIMHOLD_FIELDS and `static constexpr kName`.
    template <class State>
    State& state() {
        OpenState& open = states_[State::kName];
        if (!open.value) {
            const auto value =
                std::make_shared<State>(fromJson<State>(account.areas[State::kName]));
            open = {value, [value] { return toJson(*value); }};
        }
        return *static_cast<State*>(open.value.get());
    }

    // What the player owns under an id of a request. These refuse when it is not the player's.
    // The references hold until the next hero, item or pet is added or removed.
    OwnedHero& hero(int unit_idx);
    OwnedItem& item(int idx);
    OwnedPet& pet(int up_index);

    const Row& kindOf(const OwnedHero& hero) const { return tables["Unit"].at(hero.u_idx); }
    const Row& kindOf(const OwnedItem& item) const { return tables["Item"].at(item.id); }
    const Row& kindOf(const OwnedPet& pet) const;

    // Writes the areas' structs back into the account. The server calls it before it saves.
    void storeStates();

private:
    struct OpenState {
        std::shared_ptr<void> value;
        std::function<Json()> write;
    };

    std::string messageFormat(std::string_view key) const;

    std::map<std::string, OpenState> states_;
};

}  // namespace brimhold::standin
