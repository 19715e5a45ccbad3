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

// What an endpoint function fills in. `Reply` is a struct with fields (core/fields.h).
template <class Reply = Granted>
struct Request {
    std::string url;  // the path, such as "/game/login"
    Form data;
    // Writes the reply into the local data. It runs whenever the server granted the request, before
    // the handler, and also when the page that asked is gone: it may capture the game, not a page.
    std::function<void(const Reply&)> store;
    std::string loadingText;
    // A request in the background: no loading overlay, and the short envelope.
    bool light = false;
    // For an endpoint that may grant a part and refuse the rest: a reply whose `error` is true goes
    // to `store` and the handler like any other.
    bool readsRefusal = false;
};

// For a sender that has more to do than to let the standard messages show.
struct Setbacks {
    // Runs when the request ended without being granted and the player has closed the message:
    // the place to unlock a button, to show a field again or to leave a page that cannot be built.
    std::function<void()> wayOn;
    // Takes over a refusal (`error` true). Nothing is shown then, and `wayOn` does not run.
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
