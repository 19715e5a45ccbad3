// The program's log, written to standard error: log::warn("no picture {}", name).
#pragma once

#include <fmt/core.h>

#include <functional>
#include <string_view>

namespace brimhold::log {

enum class Level { Debug, Info, Warn, Error };

// Lines below this level are dropped. It starts as Info.
void setLevel(Level level);

void write(Level level, fmt::string_view format, fmt::format_args args);

template <class... Args>
void debug(fmt::format_string<Args...> format, Args&&... args) {
    write(Level::Debug, format, fmt::make_format_args(args...));
}

template <class... Args>
void info(fmt::format_string<Args...> format, Args&&... args) {
    write(Level::Info, format, fmt::make_format_args(args...));
}

template <class... Args>
void warn(fmt::format_string<Args...> format, Args&&... args) {
    write(Level::Warn, format, fmt::make_format_args(args...));
}

template <class... Args>
void error(fmt::format_string<Args...> format, Args&&... args) {
    write(Level::Error, format, fmt::make_format_args(args...));
}

// Sees every line that its own thread logs, of any level, for as long as it lives.
class Listener {
public:
    using Handler = std::function<void(Level, std::string_view line)>;

    explicit Listener(Handler handler);
    ~Listener();
    Listener(const Listener&) = delete;
    Listener& operator=(const Listener&) = delete;

private:
    Handler handler_;
};

}  // namespace brimhold::log
