// What the tabs of a friends page share for as long as the page is open.
#pragma once

#include <span>

#include "engine/time/signal.h"
#include "shell/language/text_id.h"
#include "social/friends/api.h"
#include "social/friends/invitation_log.h"

namespace brimhold::social {

// Whose platform the player's friends outside the game are on.
enum class Edition : std::uint8_t { Publisher, Messenger };

class FriendsVisit {
public:
    FriendsVisit(Game& game, Scope& scope, Edition edition);

    Game& game() const { return game_; }
    // The page's. What must outlast a change of tab starts here.
    Scope& scope() const { return scope_; }
    bool onMessenger() const { return edition_ == Edition::Messenger; }

    // Fetches the friends, the requests and the recommendations. After a refusal `then` runs too,
    // with the lists as they were.
    void load(Scope& scope, const Action& then);
    // The same, unless that was done a moment ago.
    void loadIfStale(Scope& scope, const Action& then);
    void markStale() { loadedAt_.reset(); }

    // Takes the stored log, or else the server's. The messenger edition always asks for changes.
    void loadInvitationLog(Scope& scope, const Action& then);
    void rebuildInvitationLog();
    // Seconds until that person can be invited again.
    std::int64_t invitationCooldown(const std::string& id) const;
    void rereadInvitationLog();

    // A text about a name or a number, as this edition lays out its lines.
    std::vector<std::string> sentence(std::span<const TextId> lines,
                                      const std::string& value) const;

    std::vector<Stranger> requestList;
    std::vector<Stranger> recommendList;
    Signal<int> onRequestCount;

private:
    void proccessResponse(const RequestInfoReply& reply);
    void fetchInvitationLog(Scope& scope, std::optional<std::int64_t> lastUpdate,
                            const Action& then);

    Game& game_;
    Scope& scope_;
    Edition edition_;
    std::optional<std::int64_t> loadedAt_;  // On the server's clock.
    InvitationLog invitationLog_;
};

// Two texts on one line. The value takes their placeholder, or else goes between them.
std::string joinAround(const std::string& before, const std::string& value,
                       const std::string& after);

}  // namespace brimhold::social
