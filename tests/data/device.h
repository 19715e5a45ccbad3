// A device with its own folders, on which the sample account has logged in once.
#pragma once

#include <gmock/gmock.h>

#include "core/storage/files.h"
#include "core/storage/signed_files.h"
#include "data/login_load.h"
#include "data/player_data.h"
#include "tests/data/sample_account.h"
#include "tests/support/each.h"

namespace brimhold {

class Device : public testing::Test {
protected:
    static constexpr ServerSeconds kNow = 1000;

    Device() {
        restart();
        logIn(sample::loginDataWithSpecs());
    }

    void restart() {
        data.emplace(signedFiles, ownFiles);
        data->specs.onUnreadable = [this](const std::string& file) { unreadable.push_back(file); };
    }

    LoadRequest logIn(const Json& reply) {
        LoadRequest request = prepareLoginLoad(*data, origin);
        EXPECT_TRUE(applyLoginLoad(*data, reply, origin, kNow));
        return request;
    }

    files::ScratchFolder folder;
    SignedFiles signedFiles{folder.path() / "documents", {"prefix", "suffix", "salt"}};
    files::ScratchFolder own;
    SignedFiles ownFiles{own.path(), {"prefix", "suffix", "salt"}};
    LoadOrigin origin{.build = 100, .serverUrl = "http://one"};
    std::optional<PlayerData> data;
    std::vector<std::string> unreadable;
};

}  // namespace brimhold
