/*
 * Splits a number of seconds into days, hours, minutes and seconds, and joins the parts above
 * zero, each in its translated format.
 */
#include "common/text/duration_text.h"

#include "core/seconds.h"
#include "core/text/text.h"
#include "shell/language/texts.h"
#include "texts/lib_tovik.h"

namespace brimhold {

std::string getDuration(const Texts& texts, std::int64_t seconds, bool shortForm) {
    namespace words = text::lib_tovik;
    constexpr std::int64_t kShortFormMinutes = 5;

    // A deadline that has just passed must not read as almost a whole day.
    seconds = std::max<std::int64_t>(seconds, 0);
    const std::int64_t days = seconds / kDay;
    const std::int64_t minutes = seconds % kHour / kMinute;

    std::string text;
    const auto append = [&](TextId format, std::int64_t count) {
        // Parts of zero are skipped, so a span of 0 gives an empty text.
        if (count > 0) {
            text += texts(format, count) + ' ';
        }
    };
    append(words::kDayTime, days);
    append(words::kHourTime, seconds % kDay / kHour);
    if (shortForm && days > 0) {
        return text;
    }
    append(words::kMinTime, minutes);
    // In the short form 330 seconds still show as 5 minutes and 30 seconds, while 390 show as 6
    // minutes alone.
    if (seconds < kHour && !(shortForm && minutes > kShortFormMinutes)) {
        append(words::kSecond, seconds % kMinute);
    }
    return text;
}

std::string shortDuration(const Texts& texts, std::int64_t seconds) {
    return std::string(trim(getDuration(texts, seconds, true)));
}

}  // namespace brimhold
