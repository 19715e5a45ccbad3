// How long a lost connection is put up with, by requests and downloads alike.
#pragma once

#include "engine/time/task.h"

namespace brimhold {

inline constexpr Millis kRetryPause = 3000;
// Between them the attempts follow one another without a word.
inline constexpr int kAttemptsBeforeAsking = 5;

}  // namespace brimhold
