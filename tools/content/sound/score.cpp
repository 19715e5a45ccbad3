#include "tools/content/sound/score.h"

#include <fmt/core.h>

#include <algorithm>
#include <map>

#include "tools/content/base/ranges.h"
#include "tools/content/base/strings.h"
#include "tools/content/sound/notation.h"

namespace brimhold::content {
namespace {

// Seconds. The ear judges an effect by its loudest moment, and music by a phrase.
constexpr double kEffectWindow = 0.1;
constexpr double kTrackWindow = 3;

std::string cellsOf(const Row& row) {
    std::string cells;
    for (const std::string& column : row.columns()) {
        cells += row.text(column) + "\t";
    }
    return cells;
}

struct Playing {
    std::string instrument;
    std::string notes;
    double gain = 1;
    double pan = 0;
    double firstBeat = 0;
    double endBeat = 0;
};

class ScoreReader {
public:
    explicit ScoreReader(const Workshop& workshop)
        : folder_(workshop.source / "content/sound"), code_(codeDigest(workshop, "sound")) {
        for (const Row& row : table("instruments.tsv")) {
            instruments_.emplace(row.text("name"), row);
        }
    }

    Table table(const char* name) const {
        return std::filesystem::exists(folder_) ? readTable(folder_ / name) : Table();
    }

    // Its parts stand between semicolons, as "instrument*gain notes". A beat is a second.
    Score effect(const Row& row) const {
        Score score = start(row, kEffectWindow);
        for (const std::string& part : explode(";", row.text("parts"))) {
            const auto pieces = words(part);
            if (pieces.size() < 2) {
                row.fail("a part is an instrument and its notes");
            }
            const auto player = explode("*", pieces.front());
            addPart(score, row, {},
                    {.instrument = player.front(),
                     .notes = part.substr(part.find(pieces.front()) + pieces.front().size()),
                     .gain = player.size() > 1 ? parseNumber(player.back()).value_or(0) : 1});
        }
        return score;
    }

    Score track(const Row& row, const Table& parts) const {
        Score score = start(row, kTrackWindow);
        Staff staff{60 / row.number("tempo"), row.number("beats"), words(row.text("chords"))};
        std::erase(staff.chords, "|");
        if (row.integer("loop") != 0) {
            score.loopSeconds = staff.chords.size() * staff.beatsPerBar * staff.secondsPerBeat;
        }
        for (const Row& part : parts) {
            if (part.text("track") == row.text("file")) {
                addTrackPart(score, part, staff);
            }
        }
        return score;
    }

private:
    Score start(const Row& row, double window) const {
        return {.file = row.text("file"),
                .where = row.where(),
                .key = code_ + cellsOf(row),
                .reverb = row.number("reverb"),
                .level = row.number("level"),
                .window = window};
    }

    void addTrackPart(Score& score, const Row& part, Staff staff) const {
        const auto bars = explode("-", part.text("bars"));
        const double first = parseNumber(bars.front()).value_or(0);
        const double last = parseNumber(bars.back()).value_or(0);
        if (first < 1 || last < first || last > staff.chords.size()) {
            part.fail(fmt::format("bars must lie within 1-{}", staff.chords.size()));
        }
        staff.octave = part.optional("octave").empty() ? staff.octave : part.integer("octave");
        score.key += cellsOf(part);
        addPart(score, part, staff,
                {part.text("instrument"), part.text("notes"), part.number("gain"),
                 part.number("pan"), (first - 1) * staff.beatsPerBar, last * staff.beatsPerBar});
    }

    void addPart(Score& score, const Row& row, const Staff& staff, const Playing& playing) const {
        const auto found = instruments_.find(playing.instrument);
        if (found == instruments_.end()) {
            row.fail(fmt::format("there is no instrument \"{}\"", playing.instrument));
        }
        if (playing.gain <= 0 || std::abs(playing.pan) > 1) {
            row.fail("a gain is a number above 0, and a pan lies between -1 and 1");
        }
        Score::Part part{Instrument(found->second)};
        try {
            part.notes = readNotes(playing.notes, staff, playing.firstBeat, playing.endBeat);
        } catch (const std::runtime_error& error) {
            row.fail(error.what());
        }
        for (Note& note : part.notes) {
            note.gain *= playing.gain;
            note.pan = playing.pan;
        }
        score.key += cellsOf(found->second);
        score.parts.push_back(std::move(part));
    }

    Path folder_;
    std::string code_;
    std::map<std::string, Row> instruments_;
};

}  // namespace

Audio Score::render() const {
    Audio audio;
    for (const Part& part : parts) {
        for (const Note& note : part.notes) {
            part.instrument.play(note, audio);
        }
    }
    addReverb(audio, reverb);
    if (loopSeconds > 0) {
        wrapAround(audio, samplesIn(loopSeconds));
    } else {
        trimSilence(audio);
    }
    setLoudness(audio, level, window);
    return audio;
}

std::vector<Score> readScores(const Workshop& workshop) {
    const ScoreReader reader(workshop);
    const Table parts = reader.table("parts.tsv");
    std::vector<Score> scores;
    std::map<std::string, std::string> claims;
    const auto add = [&](Score score) {
        const auto [claim, added] = claims.emplace(score.file, score.where);
        if (added) {
            scores.push_back(std::move(score));
        } else {
            reportDuplicate(workshop.duplicates, score.file, score.where, claim->second);
        }
    };
    for (const Row& row : reader.table("tracks.tsv")) {
        add(reader.track(row, parts));
    }
    for (const Row& part : parts) {
        if (!claims.contains(part.text("track"))) {
            part.fail(fmt::format("there is no track \"{}\"", part.text("track")));
        }
    }
    for (const Row& written : reader.table("effects.tsv")) {
        for (const Row& row : expandRanges(written, "file")) {
            add(reader.effect(row));
        }
    }
    return scores;
}

std::vector<Job> soundJobs(const std::vector<Score>& scores) {
    std::vector<Job> jobs;
    for (const Score& score : scores) {
        const Recipe recipe{digest(score.key),
                            [&score](const Path& file) { writeOgg(score.render(), file); }};
        jobs.push_back(
            {score.where, {"assets/sound/" + score.file + ".ogg"}, [recipe] { return recipe; }});
    }
    return jobs;
}

}  // namespace brimhold::content
