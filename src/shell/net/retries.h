// How long a lost connection is put up with, by requests and downloads alike.
#pragma once

#include "engine/net/http.h"

namespace brimhold {

inline constexpr Millis kRetryPause = 3000;
// Between them the attempts follow one another without a word.
inline constexpr int kAttemptsBeforeAsking = 5;

// How many attempts a failed download counts for. Silence takes so long to notice that the second
// one in a row is the last.
inline int attemptsSpent(const HttpResponse& failure) {
    return failure.timedOut ? 3 : 1;
}

}  // namespace brimhold
