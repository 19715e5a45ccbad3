// One of our programs, run as a process of its own so that a test can kill it.
#pragma once

#include <sys/resource.h>
#include <sys/types.h>

#include <chrono>
#include <string>
#include <vector>

namespace brimhold {

class ChildProcess {
public:
    // The first word is the program's path. Throws std::system_error.
    explicit ChildProcess(std::vector<std::string> command);
    ~ChildProcess() { kill(); }
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;

    bool running();
    // Of all its threads. Unlike the clock, it tells how far the program has come on a busy
    // machine.
    std::chrono::nanoseconds processorTime() const;
    // From now on it can write no file beyond this size, as on a full disk.
    void limitFileSize(rlim_t bytes) const;
    // With SIGKILL, so that it puts nothing in order. Returns when it is gone.
    void kill();

    // Gives the child a moment; for loops that watch it.
    static void pause();

private:
    pid_t id_ = 0;
    clockid_t clock_ = 0;
};

}  // namespace brimhold
