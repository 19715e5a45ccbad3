#include "shell/local_data.h"

#include "core/startup_error.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"

namespace brimhold {
namespace {

// The player's own once lay among the files of the server, which may be wiped. Each step is whole
// by itself, so it does not matter when the program is killed.
void moveOlder(const DataFolder& folder, const SignedFiles& files, const SignedFiles& ownFiles) {
    const auto move = [](const files::Path& older, const files::Path& own) {
        if (!files::exists(own) && !files::move(older, own)) {
            throw StartupError(
                fmt::format("Cannot move {} to {}: mend the permissions of both folders.",
                            older.string(), own.string()));
        }
    };
    // The journal of a program that was killed goes first: the database is unsound without it.
    if (const files::Path own = folder.player() / "mydata.db"; !files::exists(own)) {
        move(folder.documents() / "mydata.db-journal", folder.player() / "mydata.db-journal");
        move(folder.documents() / "mydata.db", own);
    }
    for (const char* name : {"gameSetting", "EP2MovieViewed"}) {
        move(files.pathOf(name), ownFiles.pathOf(name));
    }
}

}  // namespace

LocalData::LocalData(const DataFolder& folder, const SigningKeys& keys)
    : files_(folder.documents(), keys), ownFiles_(folder.player(), keys) {
    moveOlder(folder, files_, ownFiles_);
    renew();
}

void LocalData::renew() {
    data_.emplace(files_, ownFiles_);
}

}  // namespace brimhold
