/*
 * Holds the parts of the reader and writer that need no template. The templates in the header look
 * a member up with find, ask isBlank or isNothing whether a value is there, and unwrap it with
 * Listing, recordIn or splitNumbers. What does not fit becomes a FieldError from misfit, with its
 * path, and passOver decides whether that is logged or thrown. A Fields has either a source or a
 * target, and the null one tells the direction.
 */
#include "core/fields.h"

#include "core/log.h"
#include "core/text/text.h"
#include "core/text/utf8.h"

namespace brimhold {

FieldError Place::error(std::string_view problem) const {
    const std::string where = path();
    return FieldError(where.empty() ? std::string(problem) : fmt::format("{}: {}", where, problem));
}

void Place::passOver(const FieldError& error) const {
    if (reader_ == Reader::Strict) {
        throw error;
    }
    log::error("passed over {}", error.what());
}

std::string Place::path() const {
    // The path is built from the outermost place inwards. An index follows without a dot, and a
    // key gets one only when something stands before it, so a document without a name adds
    // nothing.
    const std::string around = outer_ == nullptr ? std::string() : outer_->path();
    if (index_) {
        return fmt::format("{}[{}]", around, *index_);
    }
    return fmt::format("{}{}{}", around, around.empty() ? "" : ".", key_);
}

Fields Fields::reading(const Json& record, const Place& place) {
    return {&record, nullptr, place};
}

Fields Fields::writing(Json& record) {
    return {nullptr, &record, Place()};
}

const Json& Fields::find(std::string_view name) {
    static const Json kMissing;
    // Structs mostly name their fields in the order in which they come, so the search starts
    // behind the last hit.
    const Json::Object& members = source_->members();
    std::size_t index = next_;
    // After a hit on the second of three members, the search tries the third, the first and the
    // second. A name that is missing costs a full round and leaves next_ where it was.
    for (std::size_t tried = 0; tried < members.size(); ++tried, ++index) {
        if (index >= members.size()) {
            index = 0;
        }
        if (members[index].first == name) {
            next_ = index + 1;
            return members[index].second;
        }
    }
    return kMissing;
}

void Fields::isOne(std::string_view name, bool& flag) {
    (*this)(name, flag);
    // The plain read has set the flag for a 2 as well, and this takes it back. A value that is no
    // number keeps what the plain read made of it. isReading comes first, since find has no source
    // while writing.
    if (isReading() && find(name).number().value_or(1) != 1) {
        flag = false;
    }
}

void Fields::put(std::string_view name, Json value) {
    if (!value.isNull()) {
        // Appends without looking for the name, so writeInto empties the record before its fields
        // are written.
        target_->editMembers().emplace_back(name, std::move(value));
    }
}

namespace detail {

FieldError misfit(std::string_view expected, const Json& found, const Place& place) {
    constexpr std::size_t kShownLetters = 40;
    return place.error(
        fmt::format("expected {}, found {}", expected, utf8::prefix(found.dump(), kShownLetters)));
}

bool isBlank(const Json& source) {
    if (!source.isText()) {
        return source.isNull();
    }
    const std::string_view text = trim(source.text());
    return text.empty() || text == "null";
}

bool isNothing(const Json& source) {
    // The number 0 is not nothing, because it is a proper value for a number. Where a record is
    // expected, recordIn and isAbsent test for 0 themselves.
    const bool isBracketed = source.isList() || source.isObject();
    const bool isFalse = source.isBool() && !source.asBool();
    return isBlank(source) || isFalse || (isBracketed && source.empty());
}

bool readBool(const Json& source, const Place& place) {
    if (!source.number() && source.text() != "true" && source.text() != "false") {
        throw misfit("true or false", source, place);
    }
    return source.asBool();
}

std::string readText(const Json& source, const Place& place) {
    if (!source.isList() && !source.isObject()) {
        return source.asText();
    }
    const Listing items(source);
    std::vector<std::string> lines;
    for (std::size_t i = 0; i < items.size(); ++i) {
        // ["a", "b"] gives two lines. A record with words for keys is its own only item, and since
        // it holds something, it fails here.
        if (!items[i].empty()) {
            throw misfit("a text", source, place);
        }
        lines.push_back(items[i].asText());
    }
    return join(lines, "\n");
}

Listing::Listing(const Json& source) : source_(source), isOnlyItem_(!source.isList()) {
    if (source.isObject()) {
        // One key that is no number makes the whole record a single item. An empty record passes
        // the test and so has no items.
        isOnlyItem_ = !std::ranges::all_of(source.members(), [](const Json::Member& member) {
            return parseInt(member.first).has_value();
        });
    }
}

const Json& Listing::operator[](std::size_t index) const {
    if (isOnlyItem_) {
        return source_;
    }
    return source_.isList() ? source_[index] : source_.members()[index].second;
}

std::size_t Listing::placeOf(std::size_t index) const {
    if (isOnlyItem_ || source_.isList()) {
        return index;
    }
    // Keys "2" and "4" mean places 1 and 3, unless there is a "0", when they mean 2 and 4. A key
    // below the first turns into a huge index, which readItems drops because it lies outside the
    // array.
    const int first = source_.has("0") ? 0 : 1;
    return static_cast<std::size_t>(parseInt(source_.members()[index].first).value_or(0) - first);
}

const Json& recordIn(const Json& source, const Place& place) {
    static const Json kNone = Json::object();
    // An empty record lets optional fields keep their values, while a required one is still
    // reported as missing.
    if (isNothing(source) || source.number() == 0.0) {
        return kNone;
    }
    // Of a list only the first item is read.
    const Json& record = source.isList() ? source[0] : source;
    if (!record.isObject()) {
        throw misfit("a record", source, place);
    }
    return record;
}

Json splitNumbers(const Json& source) {
    Json numbers = Json::list();
    for (const std::string& number : split(source.text(), ",")) {
        // The parts stay texts, and readItems turns each into a number by itself. So in "1,x,4" a
        // tolerant reader loses just the x, which leaves a 0 in its place.
        numbers.push(number);
    }
    return numbers;
}

}  // namespace detail
}  // namespace brimhold
