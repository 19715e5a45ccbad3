// A request to the game server, and what its sender wants to hear of it. See docs/requests.md.
#pragma once

#include <concepts>
#include <functional>
#include <string>

#include "core/fields.h"
#include "data/player/personal.h"
#include "shell/net/form.h"

namespace brimhold {

// The reply of a request of which only the consent matters.
struct Granted {
    BRIMHOLD_FIELDS()
};

// The reply of a request that only renews the player record.
struct PersonalReply {
    PersonalChanges personal;
    BRIMHOLD_FIELDS(personal)
};

// For a question whose answer may be that there is nothing.
struct Anything {};
inline constexpr Anything kAnything{};

// What only a server that has acted would send. Any one of the named parts is enough, since an
// honest reply leaves out what has not changed. Without all of them the request counts as not
// granted, whatever else the reply says: nothing is stored, and the player is told.
//
//     .brings = &HireReply::hero
//     .brings = {&EnhanceReply::item, &EnhanceReply::personal}
//     .brings = kAnything
//
// A list has to hold something that could be read. A function of the reply may stand for a member.
// A request that names nothing does not compile, unless its reply is `Granted`.
template <class Reply>
class Brings {
public:
    Brings() {
        static_assert(std::same_as<Reply, Granted>, "Name what the reply .brings, or kAnything");
    }
    Brings(Anything) {}
    template <std::invocable<const Reply&>... Part>
    requires(sizeof...(Part) > 0) Brings(Part... part)
        : isIn_([=](const Reply& reply) { return (isThere(std::invoke(part, reply)) || ...); }) {}

    bool isIn(const Reply& reply) const { return !isIn_ || isIn_(reply); }

private:
    template <class Part>
    static bool isThere(const Part& part) {
        if constexpr (requires { part.has_value(); }) {
            return part.has_value();
        } else if constexpr (requires { part.empty(); }) {
            return !part.empty();
        } else {
            return part != Part{};
        }
    }

    std::function<bool(const Reply&)> isIn_;
};

// What an endpoint function fills in. `Reply` is a struct with fields (core/fields.h).
template <class Reply = Granted>
struct Request {
    std::string url;  // the path, such as "/game/login"
    Form data;
    Brings<Reply> brings;
    // Only an outright "error": false grants it. Elsewhere a reply may also leave `error` out.
    bool needsConsent = false;
    // Writes the reply into the local data. It runs whenever the server granted the request, before
    // the handler, and also when the page that asked is gone: it may capture the game, not a page.
    std::function<void(const Reply&)> store;
    std::string loadingText;
    // A request in the background: no loading overlay, and the short envelope.
    bool light = false;
    // For an endpoint that may grant a part and refuse the rest: a reply that refuses goes to
    // `store` and the handler like any other. It derives from Verdict (shell/net/verdict.h).
    bool readsRefusal = false;
};

// For a sender that has more to do than to let the standard messages show.
struct Setbacks {
    // Runs when the request ended without being granted and the player has closed the message:
    // the place to unlock a button, to show a field again or to leave a page that cannot be built.
    std::function<void()> wayOn;
    // Takes over a refusal, or a reply that lacks what it should bring. Nothing is shown then, and
    // `wayOn` does not run.
    std::function<void(const std::string& msg)> onRefused;
    // Takes over when the server cannot be reached five times running, or its reply is damaged.
    // The request is given up, nothing is shown, and `wayOn` does not run.
    std::function<void()> onFail;
};

// What a page passes to an endpoint function. None of it runs after the page's scope has ended.
//
//     [this] { refresh(); }
//     [this](const SkillUpReply& reply) { celebrate(reply.u_skill_lv); }
//     {[this] { refresh(); }, {.wayOn = [this] { unlock(); }}}
template <class Reply = Granted>
struct Handler {
    Handler() = default;

    template <std::invocable<const Reply&> Function>
    Handler(Function function, Setbacks hooks = {})
        : action(std::move(function)), setbacks(std::move(hooks)) {}

    template <std::invocable Function>
    Handler(Function function, Setbacks hooks = {})
        : action([function = std::move(function)](const Reply&) { function(); }),
          setbacks(std::move(hooks)) {}

    // A handler that does not look at the reply serves any request.
    template <std::same_as<Granted> Any>
    requires(!std::same_as<Reply, Any>) Handler(Handler<Any> other)
        : setbacks(std::move(other.setbacks)) {
        if (other.action) {
            action = [then = std::move(other.action)](const Reply&) { then({}); };
        }
    }

    std::function<void(const Reply&)> action;
    Setbacks setbacks;
};

}  // namespace brimhold
