#include "common/text/duration_text.h"

#include "core/text/text.h"
#include "shell/language/texts.h"
#include "texts/lib_tovik.h"

namespace brimhold {

std::string shortDuration(const Texts& texts, std::int64_t seconds) {
    namespace words = text::lib_tovik;
    const DurationFormats formats{texts(words::kDayTime), texts(words::kHourTime),
                                  texts(words::kMinTime), texts(words::kSecond)};
    return std::string(trim(getDuration(formats, seconds, true)));
}

}  // namespace brimhold
