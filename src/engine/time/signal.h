// An event with any number of listeners, each of which ends with its scope.
#pragma once

#include <vector>

#include "engine/time/scope.h"

namespace brimhold {

template <class... Args>
class Signal {
public:
    Task connect(Scope& scope, std::function<void(Args...)> listener) {
        std::erase_if(slots_, [](const auto& slot) { return !slot->active(); });
        auto slot = std::make_shared<Slot>();
        slot->listener = std::move(listener);
        slots_.push_back(slot);
        return scope.adopt(slot);
    }

    // Listeners may connect and cancel meanwhile; new ones hear the next event.
    void emit(Args... args) const {
        const auto slots = slots_;
        for (const auto& slot : slots) {
            if (slot->active()) {
                slot->listener(args...);
            }
        }
    }

private:
    struct Slot : Activity {
        std::function<void(Args...)> listener;
    };

    std::vector<std::shared_ptr<Slot>> slots_;
};

}  // namespace brimhold
