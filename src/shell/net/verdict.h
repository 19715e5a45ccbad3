// What a reply says of its own request: whether it was refused, and why.
#pragma once

#include <string>

#include "core/fields.h"
#include "shell/toolkit/words.h"
#include "texts/lib_net.h"

namespace brimhold {

// A flag of a reply. A server may also raise one in words: "error": "Not enough rubies".
class ReplyFlag {
public:
    ReplyFlag() = default;
    explicit ReplyFlag(const Json& value);

    bool isRaised() const { return isRaised_; }
    // True for an outright false as well, but not for a flag that is missing or blank.
    bool isSaid() const { return isSaid_; }
    // Why it is raised: the reply's `msg`, else the words of the flag itself, else `otherwise`.
    Words reason(const std::string& msg, const Words& otherwise = text::lib_net::kRefused) const;

private:
    bool isSaid_ = false;
    bool isRaised_ = false;
    std::string words_;
};

// Part of every reply. The struct of one that is read even when it refuses derives from this.
struct Verdict {
    ReplyFlag error;
    std::string msg;

    bool refused() const { return error.isRaised(); }
    Words reason() const { return error.reason(msg); }
    void fields(Fields& f);
};

}  // namespace brimhold
