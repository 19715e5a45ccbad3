/*
 * Splits a JPEG file at its restart marks and decodes the pieces as separate small files. The
 * headers tell where the picture's height is stored and how many rows lie between marks; the scan
 * data is then cut after every eighth mark. Each strip gets a copy of the headers with its own
 * height and is decoded straight into its rows of the common picture. If a step fails, the result
 * is empty, and the caller can decode the file as a whole.
 */
#include "engine/render/jpeg_strips.h"

#include <turbojpeg.h>

#include <algorithm>
#include <atomic>
#include <optional>

#include "engine/render/shared_work.h"

namespace brimhold {
namespace {

using Bytes = std::span<const std::uint8_t>;

// Of the frame headers only the baseline one is known here. Any other leaves the units at 0, so
// layoutOf() gives nothing.
constexpr int kFrame = 0xFFC0;
constexpr int kInterval = 0xFFDD;
constexpr int kScan = 0xFFDA;
constexpr int kFirstMark = 0xFFD0;
constexpr int kStuffed = 0xFF00;  // no mark, but a byte of the data
constexpr std::array<std::uint8_t, 2> kEnd{0xFF, 0xD9};
constexpr int kBlock = 8;  // pixels
// The marks are numbered from 0 to 7 and again from 0. A strip begins with number 0.
constexpr int kMarkNumbers = 8;

// 0 beyond the end.
int byteAt(Bytes jpeg, std::size_t at) {
    return at < jpeg.size() ? jpeg[at] : 0;
}

int numberAt(Bytes jpeg, std::size_t at) {
    return byteAt(jpeg, at) << 8 | byteAt(jpeg, at + 1);
}

struct Layout {
    std::size_t heightAt = 0;
    std::size_t dataAt = 0;
    int rowsBetweenMarks = 0;
};

// How many units, which are the blocks that belong together, lie side by side. 0 where a unit is
// higher than one block, since it then takes colour from those above and below.
int unitsInRow(Bytes jpeg, std::size_t frame) {
    int widest = 0;
    // Each colour component has three bytes here. The middle one holds its horizontal sampling in
    // the high half and its vertical sampling in the low half.
    for (int i = 0; i < byteAt(jpeg, frame + 9); ++i) {
        const int sampling = byteAt(jpeg, frame + 11 + 3 * i);
        if ((sampling & 0xF) != 1) {
            return 0;
        }
        widest = std::max(widest, sampling >> 4);
    }
    const int unit = widest * kBlock;
    // Rounded up, as a unit that is partly outside still has data: a width of 100 with units of 16
    // pixels gives 7.
    return unit > 0 ? (numberAt(jpeg, frame + 7) + unit - 1) / unit : 0;
}

std::optional<Layout> layoutOf(Bytes jpeg) {
    Layout layout;
    int units = 0;
    int interval = 0;
    // Starts behind the file's opening mark. A header's length counts its own two bytes but not
    // its mark, hence the 2. Beyond the end the length reads as 0, so the loop still moves on and
    // ends.
    for (std::size_t at = 2; at < jpeg.size(); at += 2 + numberAt(jpeg, at + 2)) {
        switch (numberAt(jpeg, at)) {
            case kFrame:
                layout.heightAt = at + 5;
                units = unitsInRow(jpeg, at);
                break;
            case kInterval:
                interval = numberAt(jpeg, at + 4);
                break;
            case kScan:
                layout.dataAt = at + 2 + numberAt(jpeg, at + 2);
                // A strip can stand alone only if its marks fall at the ends of whole rows of
                // units.
                if (units == 0 || interval == 0 || interval % units != 0 ||
                    layout.dataAt > jpeg.size() || layout.heightAt + 2 > layout.dataAt) {
                    return std::nullopt;
                }
                // With 7 units in a row and an interval of 14, a mark comes every 16 rows of
                // pixels, and a strip is 128 high.
                layout.rowsBetweenMarks = interval / units * kBlock;
                return layout;
        }
    }
    return std::nullopt;
}

// Where the data of each strip begins, and where the last one ends. Nothing when a mark is missing.
std::vector<std::size_t> stripsOf(Bytes jpeg, const Layout& layout, int height) {
    std::vector<std::size_t> starts{layout.dataAt};
    int marks = 0;
    for (std::size_t at = layout.dataAt;; ++at) {
        at = std::find(jpeg.begin() + std::min(at, jpeg.size()), jpeg.end(), 0xFF) - jpeg.begin();
        const int mark = numberAt(jpeg, at);
        if (mark == kFirstMark + marks % kMarkNumbers) {
            if (++marks % kMarkNumbers == 0) {
                // The eighth mark itself stays at the end of the strip before.
                starts.push_back(at + 2);
            }
        } else if (mark != kStuffed) {
            // Any other mark ends the data, and so does the end of the file, where the mark reads
            // as 0.
            starts.push_back(at);
            break;
        }
    }
    // No mark follows the last interval. A height of 300 with 16 rows between marks needs 18,
    // which gives strips of 128, 128 and 44 rows.
    const int expected = (height - 1) / layout.rowsBetweenMarks;
    return marks == expected ? starts : std::vector<std::size_t>{};
}

// The strip as a JPEG file of its own.
std::vector<std::uint8_t> fileOf(Bytes jpeg, const Layout& layout, Bytes data, int height) {
    std::vector<std::uint8_t> file(jpeg.begin(), jpeg.begin() + layout.dataAt);
    // The height takes two bytes, high one first. layoutOf() has checked that they lie within the
    // copied headers.
    file[layout.heightAt] = height >> 8;
    file[layout.heightAt + 1] = height & 0xFF;
    file.insert(file.end(), data.begin(), data.end());
    file.insert(file.end(), kEnd.begin(), kEnd.end());
    return file;
}

bool decode(const std::vector<std::uint8_t>& file, std::uint8_t* pixels, int width, int height) {
    const std::unique_ptr<void, decltype(&tjDestroy)> reader(tjInitDecompress(), &tjDestroy);
    // Mere warnings count as failure too, so a strip with a flaw sends the whole file to the
    // ordinary reader.
    return tjDecompress2(reader.get(), file.data(), file.size(), pixels, width, 0, height,
                         TJPF_RGBA, 0) == 0;
}

}  // namespace

Pixels readJpegStrips(Bytes jpeg, int width, int height) {
    const std::optional<Layout> layout = layoutOf(jpeg);
    const auto starts = layout ? stripsOf(jpeg, *layout, height) : std::vector<std::size_t>{};
    if (starts.empty()) {
        return {};
    }
    Pixels pixels = Pixels::unset(width, height);
    const int stripHeight = layout->rowsBetweenMarks * kMarkNumbers;
    std::atomic<bool> whole = true;
    {
        // The strips write to separate rows and share only the flag. The inner block ends this
        // object before the flag is read and the picture is handed out.
        const SharedWork strips(starts.size() - 1, [&](std::size_t i) {
            const int top = static_cast<int>(i) * stripHeight;
            const int rows = std::min(stripHeight, height - top);
            const Bytes data = jpeg.subspan(starts[i], starts[i + 1] - starts[i]);
            if (!decode(fileOf(jpeg, *layout, data, rows), pixels.at(0, top), width, rows)) {
                whole = false;
            }
        });
    }
    return whole ? std::move(pixels) : Pixels{};
}

}  // namespace brimhold
