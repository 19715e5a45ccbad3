// A reason why a program cannot start, which its user can mend.
#pragma once

#include <stdexcept>

namespace brimhold {

// Its message is one line that says what to do. main() prints it and exits with kExitCode.
class StartupError : public std::runtime_error {
public:
    static constexpr int kExitCode = 2;

    using std::runtime_error::runtime_error;
};

}  // namespace brimhold
