/*
 * Points standard error at /dev/null and later puts the saved duplicate back.
 */
#include "engine/sdl/quiet_libraries.h"

#include <fcntl.h>
#include <unistd.h>

namespace brimhold {

QuietLibraries::QuietLibraries() : standardError_(::fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0)) {
    // Without a saved copy nothing is redirected, since it could not be undone.
    if (standardError_ < 0) {
        return;
    }
    if (const int nowhere = ::open("/dev/null", O_WRONLY | O_CLOEXEC); nowhere >= 0) {
        ::dup2(nowhere, STDERR_FILENO);
        ::close(nowhere);
    }
}

QuietLibraries::~QuietLibraries() {
    if (standardError_ >= 0) {
        ::dup2(standardError_, STDERR_FILENO);
        ::close(standardError_);
    }
}

}  // namespace brimhold
