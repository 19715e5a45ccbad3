/*
 * Turns one line of a script into one call on the Driver. splitWords cuts both the line and the
 * form of each row in kCommands into words, runCommand takes the first form that fits word by
 * word, and the words at its value slots become the values of a Call, which the row's function
 * reads by position. The forms serve both as the grammar and as the text of the error messages, so
 * a new command needs only a new row and what it runs.
 */
#include "tools/drive/script.h"

#include <fmt/core.h>

#include <algorithm>
#include <ostream>

#include "core/numbers.h"
#include "core/text/text.h"
#include "tools/drive/driver.h"

namespace brimhold::drive {
namespace {

constexpr std::string_view kBlanks = " \t\r";

// One command as it was written, and what it works on.
struct Call {
    Driver& driver;
    std::ostream& out;
    // The words that stand for the capitals of the command's form.
    std::vector<std::string> values;

    // The fallback of 0 is not reached for slots that take a number, since fits() has already
    // parsed the word by then.
    double number(std::size_t index) const { return parseNumber(values[index]).value_or(0); }
    Point point(std::size_t index) const { return {number(index), number(index + 1)}; }
};

// In a form, "TEXT" takes a quoted word; X, Y, N, MS and SECONDS a number; NODE a word without
// quotes; other capitals any word. Everything else must be written as it stands.
struct Command {
    std::string_view form;
    void (*run)(const Call&);
};

void printPages(const Call& call) {
    for (const std::string& name : call.driver.pageNames()) {
        call.out << name << '\n';
    }
}

void waitNoText(const Call& call) {
    call.driver.waitUntil("the text to go", [&] { return !call.driver.showsText(call.values[0]); });
}

void waitNoNode(const Call& call) {
    call.driver.waitUntil("the node to go", [&] { return !call.driver.showsNode(call.values[0]); });
}

// How is a template argument rather than a parameter, so that each instance is a plain function
// that Command::run can point to.
template <standin::Spoil How>
void spoil(const Call& call) {
    call.driver.server().spoil(call.values[0], How);
}

// The node and the text form of `tap` have the same length and differ only in the quotes, so a
// node's name must be written without them.
constexpr Command kCommands[] = {
    {"login", [](const Call& c) { c.driver.login(); }},
    {"open PAGE", [](const Call& c) { c.driver.open(c.values[0]); }},
    {"pages", printPages},
    {"tap NODE", [](const Call& c) { c.driver.tap(c.values[0]); }},
    {R"(tap "TEXT")", [](const Call& c) { c.driver.tapText(c.values[0]); }},
    {"tap X Y", [](const Call& c) { c.driver.tapAt(c.point(0)); }},
    {"drag X Y X Y", [](const Call& c) { c.driver.drag(c.point(0), c.point(2)); }},
    {R"(type "TEXT")", [](const Call& c) { c.driver.type(c.values[0]); }},
    {"back", [](const Call& c) { c.driver.back(); }},
    {"wait page NAME", [](const Call& c) { c.driver.waitPage(c.values[0]); }},
    {R"(wait text "TEXT")", [](const Call& c) { c.driver.waitText(c.values[0]); }},
    {"wait node NODE", [](const Call& c) { c.driver.waitNode(c.values[0]); }},
    {R"(wait no text "TEXT")", waitNoText},
    {"wait no node NODE", waitNoNode},
    {"wait MS", [](const Call& c) { c.driver.wait(c.number(0)); }},
    {"suspend SECONDS", [](const Call& c) { c.driver.suspend(c.number(0)); }},
    {"restart", [](const Call& c) { c.driver.restartClient(); }},
    {"server refuse PATH", spoil<standin::Spoil::Refuse>},
    {"server drop PATH", spoil<standin::Spoil::Drop>},
    {"server garble PATH", spoil<standin::Spoil::Garble>},
    {"monkey N", [](const Call& c) { c.driver.monkey(toInt(c.number(0))); }},
    {"shot FILE", [](const Call& c) { c.driver.shot(c.values[0]); }},
    {"tree", [](const Call& c) { c.out << c.driver.tree(); }},
};

// One capital is enough to make a slot, so the fixed words of a form must be all lower case.
bool isValueSlot(const Word& slot) {
    return slot.text != toLower(slot.text);
}

bool fits(const Word& slot, const Word& word) {
    if (!isValueSlot(slot)) {
        return slot == word;
    }
    if (slot.quoted || slot.text == "NODE") {
        return word.quoted == slot.quoted;
    }
    // X, Y, N and MS are recognised by their length of at most two letters. A new slot for any
    // word therefore needs a longer name, as PATH and FILE have.
    const bool wantsNumber = slot.text.size() <= 2 || slot.text == "SECONDS";
    return !wantsNumber || (!word.quoted && parseNumber(word.text));
}

// A lone `tap` is answered with all three forms of tap; a verb that starts no form is reported as
// unknown.
[[noreturn]] void refuse(const std::string& verb) {
    std::vector<std::string> forms;
    for (const Command& command : kCommands) {
        if (splitWords(command.form).front().text == verb) {
            forms.emplace_back(command.form);
        }
    }
    throw DriveError(forms.empty() ? fmt::format("there is no command {}", verb)
                                   : fmt::format("expected {}", join(forms, ", or ")));
}

// Takes a quoted word from the start of `line`.
std::string takeQuoted(std::string_view& line) {
    std::string text;
    for (std::size_t i = 1; i < line.size(); ++i) {
        if (line[i] == '"') {
            line.remove_prefix(i + 1);
            return text;
        }
        // A backslash gives way to the character behind it, so an escaped quote does not end the
        // word. Only n changes, into a line break.
        const bool escaped = line[i] == '\\' && i + 1 < line.size();
        i += escaped ? 1 : 0;
        text += escaped && line[i] == 'n' ? '\n' : line[i];
    }
    throw DriveError("a quote is not closed");
}

}  // namespace

std::vector<Word> splitWords(std::string_view line) {
    std::vector<Word> words;
    // A # opens a comment only where a word could start: `a#b` stays one word, and a # inside
    // quotes is plain text.
    for (line = trim(line); !line.empty() && line[0] != '#'; line = trim(line)) {
        if (line[0] == '"') {
            words.push_back({takeQuoted(line), true});
        } else {
            words.push_back({std::string(line.substr(0, line.find_first_of(kBlanks)))});
            line.remove_prefix(words.back().text.size());
        }
    }
    return words;
}

void runCommand(Driver& driver, std::string_view line, std::ostream& out) {
    const std::vector<Word> words = splitWords(line);
    if (words.empty()) {
        return;
    }
    for (const Command& command : kCommands) {
        const std::vector<Word> slots = splitWords(command.form);
        // Ranges of different length are unequal, so a missing or surplus word rules a form out.
        if (!std::ranges::equal(slots, words, fits)) {
            continue;
        }
        Call call{driver, out};
        for (std::size_t i = 0; i < slots.size(); ++i) {
            // For `drag 1 2 3 4` the values are 1 to 4 without the verb, and point(0) and point(2)
            // make the two ends.
            if (isValueSlot(slots[i])) {
                call.values.push_back(words[i].text);
            }
        }
        command.run(call);
        return;
    }
    refuse(words.front().text);
}

}  // namespace brimhold::drive
