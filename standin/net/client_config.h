// The settings file through which a client finds the stand-in and shares its secrets.
#pragma once

#include "core/settings.h"

namespace brimhold::standin {

// Writes the file, for its owner's eyes only. The secrets are drawn when it is not there yet;
// otherwise they, and whatever else a person has set in it, stay.
Settings writeClientConfig(const std::filesystem::path& file, const std::string& url,
                           const std::filesystem::path& resourceDir);

}  // namespace brimhold::standin
