// Json from text and to text.
#include <fmt/core.h>

#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

#include "core/json.h"
#include "core/text/utf8.h"

namespace brimhold {
namespace {

// Copying and destroying recurse, so a reply may not nest without end.
constexpr std::size_t kMaxDepth = 100;

// Receives the parser's events; the names of its functions are the parser's.
class Builder {
public:
    Json take() { return std::move(root_); }

    // NOLINTBEGIN(readability-identifier-naming)
    bool null() { return add(Json()); }
    bool boolean(bool value) { return add(value); }
    bool number_integer(std::int64_t value) { return add(value); }
    bool number_unsigned(std::uint64_t value) {
        const bool fits = value <= std::numeric_limits<std::int64_t>::max();
        return fits ? add(value) : add(static_cast<double>(value));
    }
    bool number_float(double value, const std::string&) { return add(value); }
    bool string(const std::string& text) { return add(text); }
    bool binary(const nlohmann::json::binary_t&) { return false; }
    bool key(const std::string& name) {
        open_.back()->editMembers().emplace_back(name, Json());
        return true;
    }
    bool start_object(std::size_t) {
        // The rows of a list are alike, so the last record tells how much room this one needs.
        Json::Object members;
        members.reserve(std::exchange(lastRecordSize_, 0));
        return enter(std::move(members));
    }
    bool end_object() {
        lastRecordSize_ = open_.back()->size();
        return leave();
    }
    bool start_array(std::size_t) { return enter(Json::List()); }
    bool end_array() { return leave(); }
    bool parse_error(std::size_t, const std::string&, const std::exception&) { return false; }
    // NOLINTEND(readability-identifier-naming)

private:
    Json& place(Json&& value) {
        if (open_.empty()) {
            return root_ = std::move(value);
        }
        Json& parent = *open_.back();
        if (parent.isList()) {
            return parent.editItems().emplace_back(std::move(value));
        }
        return parent.editMembers().back().second = std::move(value);
    }

    bool add(Json&& value) {
        place(std::move(value));
        return true;
    }

    bool enter(Json&& container) {
        open_.push_back(&place(std::move(container)));
        return open_.size() <= kMaxDepth;
    }

    bool leave() {
        open_.pop_back();
        return true;
    }

    Json root_;
    std::vector<Json*> open_;
    std::size_t lastRecordSize_ = 0;
};

// An escape such as \uD83D gives half of a letter, and the next one the other half.
enum class Half { None, First, Second };
constexpr std::size_t kEscapeLength = 6;

Half halfAt(std::string_view text) {
    if (text.size() < kEscapeLength || !(text.starts_with("\\ud") || text.starts_with("\\uD"))) {
        return Half::None;
    }
    constexpr std::string_view kFirst = "89abAB";
    constexpr std::string_view kSecond = "cdefCDEF";
    if (kFirst.find(text[3]) != std::string_view::npos) {
        return Half::First;
    }
    return kSecond.find(text[3]) != std::string_view::npos ? Half::Second : Half::None;
}

// With a replacement mark for every half that stands alone.
std::string withWholeLetters(std::string_view json) {
    std::string whole;
    whole.reserve(json.size());
    while (!json.empty()) {
        const Half half = halfAt(json);
        const bool isPair =
            half == Half::First && halfAt(json.substr(kEscapeLength)) == Half::Second;
        // What follows an escaped backslash is no escape.
        std::size_t length = json.starts_with('\\') ? 2 : 1;
        if (half != Half::None) {
            length = isPair ? 2 * kEscapeLength : kEscapeLength;
        }
        whole += half == Half::None || isPair ? json.substr(0, length) : "\\ufffd";
        json.remove_prefix(std::min(length, json.size()));
    }
    return whole;
}

void writeText(std::string& out, std::string_view text) {
    if (!utf8::isValid(text)) {
        writeText(out, utf8::repaired(text));
        return;
    }
    out += '"';
    for (const char byte : text) {
        if (byte == '"' || byte == '\\') {
            out += '\\';
            out += byte;
        } else if (byte == '\n') {
            out += "\\n";
        } else if (static_cast<unsigned char>(byte) < ' ') {
            out += fmt::format("\\u{:04x}", static_cast<int>(byte));
        } else {
            out += byte;
        }
    }
    out += '"';
}

void write(std::string& out, const Json& value) {
    std::string_view separator;
    if (value.isText()) {
        writeText(out, value.text());
    } else if (value.isList()) {
        out += '[';
        for (const Json& item : value.items()) {
            out += std::exchange(separator, ",");
            write(out, item);
        }
        out += ']';
    } else if (value.isObject()) {
        out += '{';
        for (const auto& [key, member] : value.members()) {
            out += std::exchange(separator, ",");
            writeText(out, key);
            out += ':';
            write(out, member);
        }
        out += '}';
    } else {
        out += std::isfinite(value.asDouble()) ? value.asText("null") : "null";
    }
}

}  // namespace

std::optional<Json> Json::parse(std::string_view text) {
    // A name that a server cut in the middle of a letter must not spoil the whole reply.
    if (!utf8::isValid(text)) {
        return parse(utf8::repaired(text));
    }
    Builder builder;
    if (nlohmann::json::sax_parse(text.begin(), text.end(), &builder)) {
        return builder.take();
    }
    // So must one that was cut within an emoji, of which the server then writes half.
    const std::string whole = withWholeLetters(text);
    return whole == text ? std::nullopt : parse(whole);
}

std::string Json::dump() const {
    std::string out;
    write(out, *this);
    return out;
}

}  // namespace brimhold
