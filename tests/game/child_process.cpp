/*
 * Starts a program with posix_spawn and afterwards reaches it through its process id. An id of 0
 * means that no child is left: running() and kill() both collect the ended child and clear the id,
 * after which neither has anything more to do.
 */
#include "tests/game/child_process.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <ctime>
#include <system_error>
#include <thread>

namespace brimhold {

// Taken by value because argv wants writable text. The pointers lead into these strings, which
// must live until the spawn is done.
ChildProcess::ChildProcess(std::vector<std::string> command) {
    std::vector<char*> words;
    words.reserve(command.size() + 1);
    for (std::string& word : command) {
        words.push_back(word.data());
    }
    words.push_back(nullptr);
    // Otherwise it would keep the sockets of a server in this process open.
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addclosefrom_np(&actions, STDERR_FILENO + 1);
    // It would end a child that writes beyond its limit. What is ignored here is ignored there.
    std::signal(SIGXFSZ, SIG_IGN);
    const int error = posix_spawn(&id_, words.front(), &actions, nullptr, words.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    if (error != 0) {
        throw std::system_error(error, std::generic_category(), "cannot start " + command.front());
    }
    clock_getcpuclockid(id_, &clock_);
}

bool ChildProcess::running() {
    // waitpid gives 0 while the child runs. Once it is collected, the system may give its number
    // to another process, so the id must not be kept.
    if (id_ != 0 && waitpid(id_, nullptr, WNOHANG) != 0) {
        id_ = 0;
    }
    return id_ != 0;
}

std::chrono::nanoseconds ChildProcess::processorTime() const {
    timespec time{};
    clock_gettime(clock_, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

void ChildProcess::limitFileSize(rlim_t bytes) const {
    // The soft limit is the one enforced. To prlimit an id of 0 means the calling process, so the
    // child must still be there.
    const rlimit limit{.rlim_cur = bytes, .rlim_max = RLIM_INFINITY};
    prlimit(id_, RLIMIT_FSIZE, &limit, nullptr);
}

void ChildProcess::kill() {
    if (id_ != 0) {
        ::kill(id_, SIGKILL);
        waitpid(id_, nullptr, 0);
        id_ = 0;
    }
}

void ChildProcess::pause() {
    std::this_thread::sleep_for(std::chrono::microseconds(200));
}

}  // namespace brimhold
