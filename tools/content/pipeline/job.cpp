/*
 * Makes the keys under which results are cached, from raw bytes or from source code, and wraps
 * bytes that are already known as a job.
 */
#include "tools/content/pipeline/job.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <openssl/sha.h>

#include <array>

namespace brimhold::content {

std::string digest(std::string_view bytes) {
    std::array<unsigned char, SHA_DIGEST_LENGTH> sum{};
    SHA1(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), sum.data());
    // The format applies to each of the 20 bytes and keeps leading zeros, so a digest has 40
    // digits.
    return fmt::format("{:02x}", fmt::join(sum, ""));
}

std::string codeDigest(const Workshop& workshop, std::string_view folder) {
    std::string code;
    for (const char* extension : {".h", ".cpp"}) {
        for (const Path& file : filesBelow(workshop.source / "tools/content" / folder, extension)) {
            code += readFile(file);
        }
    }
    return digest(code);
}

Job bytesJob(std::string where, std::vector<std::string> outputs, std::string bytes) {
    // The bytes are digested once, here; planning merely returns the finished recipe.
    const Recipe recipe{digest(bytes), [bytes](const Path& file) { writeFile(file, bytes); }};
    return {std::move(where), std::move(outputs), [recipe] { return recipe; }};
}

}  // namespace brimhold::content
