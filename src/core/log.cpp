/*
 * Formats a message once, makes its control characters visible and hands the same line to standard
 * error and to the listeners of the calling thread. Listeners enter the address of their handler
 * in a thread-local list, so write() finds them without a lock, and a message from another thread
 * does not reach them. The level of setLevel() filters the output to standard error alone.
 */
#include "core/log.h"

#include <spdlog/logger.h>
#include <spdlog/sinks/stdout_color_sinks.h>

#include <vector>

namespace brimhold::log {
namespace {

// Points into living Listener objects, so a Listener must be destroyed on the thread that built
// it: elsewhere its destructor would search another list and leave a dangling address here.
thread_local std::vector<const Listener::Handler*> handlers;

spdlog::logger& logger() {
    static spdlog::logger instance = [] {
        spdlog::logger made("brimhold", std::make_shared<spdlog::sinks::stderr_color_sink_mt>());
        made.set_pattern("%H:%M:%S.%e %^%l%$: %v");
        return made;
    }();
    return instance;
}

spdlog::level::level_enum translate(Level level) {
    switch (level) {
        case Level::Debug:
            return spdlog::level::debug;
        case Level::Info:
            return spdlog::level::info;
        case Level::Warn:
            return spdlog::level::warn;
        case Level::Error:
            break;
    }
    return spdlog::level::err;
}

// Names come from servers. In a terminal they could start a line of their own, or worse.
std::string withVisibleControls(std::string_view text) {
    std::string visible;
    char before = 0;
    for (const char letter : text) {
        // Where char is signed, a byte such as 0xC3 would be negative, count as below a blank and
        // be escaped, which would break UTF-8 text.
        const auto byte = static_cast<unsigned char>(letter);
        // In UTF-8, C2 leads a second set of control characters.
        if (byte < ' ' || byte == 0x7F || (before == '\xC2' && byte < 0xA0)) {
            visible += fmt::format("\\x{:02x}", byte);
        } else {
            visible += letter;
        }
        before = letter;
    }
    return visible;
}

}  // namespace

void setLevel(Level level) {
    logger().set_level(translate(level));
}

void write(Level level, fmt::string_view format, fmt::format_args args) {
    if (handlers.empty() && !logger().should_log(translate(level))) {
        return;
    }
    const std::string line = withVisibleControls(fmt::vformat(format, args));
    logger().log(translate(level), spdlog::string_view_t(line));
    for (const Listener::Handler* handler : handlers) {
        (*handler)(level, line);
    }
}

Listener::Listener(Handler handler) : handler_(std::move(handler)) {
    handlers.push_back(&handler_);
}

Listener::~Listener() {
    std::erase(handlers, &handler_);
}

}  // namespace brimhold::log
