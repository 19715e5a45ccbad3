#include "shell/toolkit/words.h"

#include "core/text/text.h"
#include "shell/language/texts.h"

namespace brimhold {

// The lines are joined at once, whereas text ids wait for in() to look them up.
Words::Words(const std::vector<std::string>& lines) : text_(join(lines, "\n")) {}

std::string Words::in(const Texts& texts) const {
    return ids_.empty() ? text_ : texts.lines(ids_);
}

}  // namespace brimhold
