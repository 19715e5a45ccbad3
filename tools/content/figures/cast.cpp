/*
 * Draws the figures of four tables as game pictures and offers them as painters to other art.
 * readMembers gathers the tables into one map by img, which must be unique across them. From that
 * map addCast adds poses, portraits, raid art and the faces of speakers, while the painters of
 * addFigurePainters look a member up when they paint. Painting happens in closures that may run
 * after the code here has returned, so they hold copies of the figures they need.
 */
#include "tools/content/figures/cast.h"

#include <array>

#include "tools/content/figures/framing.h"

namespace brimhold::content::figures {
namespace {

constexpr Size kPortrait{86, 86};
constexpr Size kRaidSmall{130, 130};
constexpr Size kRaidTitle{260, 44};
constexpr Size kRaidCutIn{340, 280};
// The roaring pose is narrow, so the room for the other poses may reach past the cut-in.
constexpr Box kRaidCutInPose{-40, -24, 420, 304};
constexpr Size kSpeaker{340, 360};
// The centre of the face lies at (180, 190), a little right of and below the middle of the
// picture, which is (170, 180).
constexpr Box kSpeakerFace{52, 62, 256, 256};
// Later code tells the tables apart by their columns, not by these names: frames marks a fighter,
// element a pet, and role a possible raid boss.
constexpr std::array kTables{"heroes", "monsters", "pets", "townsfolk"};
// By expression number, from 1.
constexpr std::array kExpressions{Mood::Calm, Mood::Happy, Mood::Surprised, Mood::Angry};

using Members = std::map<std::string, Row>;

// The reader is a parameter because addCast takes the tables from the catalogue, while
// addFigurePainters reads them from the source folder.
Members readMembers(const std::function<Table(const std::string&)>& read) {
    Members members;
    for (const char* table : kTables) {
        for (const Row& row : read(fmt::format("figures/{}.tsv", table))) {
            // emplace keeps the first entry and reports false for a repeat, whether it comes from
            // the same table or another one.
            if (!members.emplace(row.text("img"), row).second) {
                row.fail(row.text("img") + " is in the cast already");
            }
        }
    }
    return members;
}

Box whole(Size size) {
    return {0, 0, size.w, size.h};
}

Picture still(const Row& row, std::string file, Size size, std::function<void(Canvas&)> paint) {
    return {.file = std::move(file),
            .frames = {{"", size, std::move(paint)}},
            .sharp = true,
            .where = row.where()};
}

void paintPortrait(Canvas& canvas, const Figure& figure) {
    const auto [w, h] = canvas.size();
    // The tag is left open, so that one rounded rectangle serves twice: with a fill as the
    // background, and closed as the clip that keeps the face inside its corners.
    const std::string tile = fmt::format(R"(<rect width="{}" height="{}" rx="7")", w, h);
    const Colour tone = mix(figure.main, figure.accent, 0.5);
    canvas.add(R"({} fill="{}"/>)", tile,
               canvas.radial({{lit(tone, 0.35)}, {shaded(tone, 0.25), 0.6}, {shaded(tone, 0.68)}}));
    canvas.group(fmt::format(R"(clip-path="{}")", canvas.clip(tile + "/>")),
                 [&] { paintFace(canvas, figure, {}, whole(canvas.size())); });
}

void addPoses(Catalogue& catalogue, const Row& row, const Figure& figure, std::string_view folder) {
    const std::vector<Motion> poses = posesOf(row.integer("action_grp"));
    // The table states the number of poses and the action group supplies them. A mismatch stops
    // the build before any pose is added.
    if (std::ssize(poses) != row.integer("frames")) {
        row.fail(fmt::format("this action group has {} poses", poses.size()));
    }
    const Size size = poseSize(figure);
    for (std::size_t i = 0; i < poses.size(); ++i) {
        // File numbers start at 1: the second pose of "wolf" in the folder "unit" is
        // cdn/unit/wolf/wolf_2.png.
        catalogue.add(still(row,
                            fmt::format("cdn/{0}/{1}/{1}_{2}.png", folder, row.text("img"), i + 1),
                            size, [=, motion = poses[i]](Canvas& canvas) {
                                paintPose(canvas, figure, motion, whole(size));
                            }));
    }
}

// In every language, as the game data names it.
std::string monsterName(const Catalogue& catalogue, const Row& member) {
    for (const Row& monster : catalogue.table("data/Monster.tsv")) {
        if (monster.text("s_img") == member.text("img")) {
            return monster.text("s_name");
        }
    }
    // A boss that the game data doesn't list keeps the name from its own table.
    return member.text("name");
}

void addRaidArt(Catalogue& catalogue, const Row& row, const Figure& figure) {
    const std::string& img = row.text("img");
    catalogue.add(still(row, "cdn/raid/" + img + "_S.png", kRaidSmall,
                        [=](Canvas& canvas) { paintPortrait(canvas, figure); }));
    Picture title =
        still(row, "cdn/raid/" + img + "_T.png", kRaidTitle,
              [name = monsterName(catalogue, row)](Canvas& canvas) {
                  canvas.words(name, whole(kRaidTitle), {.ink = canvas.palette("gold")});
              });
    // Of the three raid pictures only the title shows words, so only it is marked.
    title.translated = true;
    catalogue.add(std::move(title));
    catalogue.add(still(row, "cdn/cut/" + img + "_C.png", kRaidCutIn, [=](Canvas& canvas) {
        // The box reaches 40 past both sides of the cut-in and 24 above it, but ends at its lower
        // edge, since -24 + 304 = 280. The pose therefore still rests on the bottom of the
        // picture.
        paintPose(canvas, figure, {.cast = 0.8, .cycle = 0.25}, kRaidCutInPose, Facing::Right);
    }));
}

void addSpeakers(Catalogue& catalogue, const Members& members) {
    for (const Row& row : catalogue.table("figures/speakers.tsv")) {
        const auto member = members.find(row.text("img"));
        if (member == members.end()) {
            row.fail(row.text("img") + " is not in the cast");
        }
        // Built anew for each speaker, so the changes below don't reach the member's other
        // pictures.
        Figure figure(member->second);
        // A weapon would reach into the dialogue.
        figure.remove("weapon");
        for (std::size_t i = 0; i < kExpressions.size(); ++i) {
            // Set before the closure copies the figure, so that each picture keeps its own mood.
            // It also replaces the angry look that the part "fierce" gives.
            figure.mood = kExpressions[i];
            const std::string file =
                fmt::format("images/tutorial/t_char_{}_{}.png", row.integer("t_img"), i + 1);
            catalogue.add(still(row, file, kSpeaker, [=](Canvas& canvas) {
                paintFace(canvas, figure, {}, kSpeakerFace, Facing::Right);
            }));
        }
    }
}

// Serves both styles, since paintPose and paintFace take the same arguments. The closure copies
// the whole cast, because the painter outlives the map in addFigurePainters.
template <class Paint>
Painter memberPainter(const Members& members, Paint paint) {
    return [=](Canvas& canvas, const Look& look) {
        const std::string who = look.options.text("who");
        const auto member = members.find(who);
        if (member == members.end()) {
            throw std::runtime_error(fmt::format("\"{}\" is not in the cast", who));
        }
        const Row& row = member->second;
        // Members without frames have no action group to read. They get a single motion with
        // default values, so only pose 1 exists for them.
        const auto poses =
            row.has("frames") ? posesOf(row.integer("action_grp")) : std::vector<Motion>(1);
        const auto pose = static_cast<std::size_t>(look.options.number("pose", 1));
        // The index below relies on this check: with four poses, 1 to 4 pass, while 0 and 5 throw.
        if (pose < 1 || pose > poses.size()) {
            throw std::runtime_error(fmt::format("{} has poses 1 to {}", who, poses.size()));
        }
        paint(canvas, Figure(row), poses[pose - 1], whole(look.size),
              look.options.flag("right") ? Facing::Right : Facing::Left);
    };
}

}  // namespace

void addCast(Catalogue& catalogue) {
    const Members members =
        readMembers([&](const std::string& file) { return catalogue.table(file); });
    for (const auto& [img, row] : members) {
        if (!row.has("frames")) {
            continue;  // Townsfolk never fight.
        }
        const Figure figure(row);
        const bool pet = row.has("element");
        addPoses(catalogue, row, figure, pet ? "pet" : "unit");
        catalogue.add(still(row, "cdn/portrait/S_" + img + ".png", kPortrait,
                            [=](Canvas& canvas) { paintPortrait(canvas, figure); }));
        // The column is checked first, because text fails on a name that the table lacks.
        if (row.has("role") && row.text("role") == "raid") {
            addRaidArt(catalogue, row, figure);
        }
    }
    addSpeakers(catalogue, members);
}

void addFigurePainters(Studio& studio, const Path& source) {
    const Members members =
        readMembers([&](const std::string& file) { return readTable(source / "content" / file); });
    studio.addPainter("figure", memberPainter(members, paintPose));
    studio.addPainter("face", memberPainter(members, paintFace));
}

}  // namespace brimhold::content::figures
