/*
 * Reduces a loosely typed error flag to said, raised and worded, for Verdict to judge its reply
 * by.
 */
#include "shell/net/verdict.h"

#include "core/text/text.h"

namespace brimhold {

ReplyFlag::ReplyFlag(const Json& value) {
    const std::string text = toLower(trim(value.asText()));
    const bool isBlank = value.empty() && (text.empty() || text == "null");
    const bool isFalse = value.number() == 0.0 || text == "false";
    isSaid_ = !isBlank;
    isRaised_ = !isBlank && !isFalse;
    // A number or "true" raises the flag without words, so 1 leaves reason() to `msg` or the
    // fallback, while any other text becomes the reason.
    if (isRaised_ && !value.number() && text != "true") {
        words_ = readLeniently<std::string>(value, "a reason");
    }
}

Words ReplyFlag::reason(const std::string& msg, const Words& otherwise) const {
    if (!msg.empty()) {
        return msg;
    }
    return words_.empty() ? otherwise : Words(words_);
}

void Verdict::fields(Fields& f) {
    Json flag;
    f("error", flag);
    error = ReplyFlag(flag);
    f("msg", msg);
}

}  // namespace brimhold
