// Lists of the bare file names of art, for builds that would check them. Letter case is part of a
// name. Dormant: nothing calls these.
#pragma once

#include <span>
#include <string>
#include <vector>

namespace brimhold::legacy {

class Tables;

struct ImageNames {
    std::vector<std::string> imgNameArr;
};

// The art that can be downloaded: the ".jpg" names and then the ".png" names, each in alphabetical
// order whatever their case. Its beginning and its last name are fixed; those of `serverArt` that
// belong between them fill it up.
ImageNames downImageName_enable(Tables& tables, std::span<const std::string> serverArt);

inline ImageNames downImageName_disable() {
    return {};
}

inline ImageNames prePackage_disable() {
    return {};
}

}  // namespace brimhold::legacy
