// Decides which files each picture becomes, and lists what the client fetches at login.
//
//   shipped            assets/FILE
//   shipped, in words  assets/FILE in English, and cdn/images_NN/FOLDER/NAME for each language
//   server art         cdn/images_NN/FOLDER/NAME, and assets/images/downLoadImg/NAME in English
//   notices            cdn/notices/NAME
#pragma once

#include <vector>

#include "tools/content/art/catalogue.h"

namespace brimhold::content {

// The jobs refer to the studio and the catalogue.
std::vector<Job> artJobs(const Workshop& workshop, const Studio& studio,
                         const Catalogue& catalogue);

}  // namespace brimhold::content
