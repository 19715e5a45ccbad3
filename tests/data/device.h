// A device with its own documents folder, on which the sample account has logged in once.
#pragma once

#include <gmock/gmock.h>

#include "core/files.h"
#include "core/signed_files.h"
#include "data/login_load.h"
#include "data/player_data.h"
#include "tests/data/sample_account.h"

namespace brimhold {

class Device : public testing::Test {
protected:
    static constexpr ServerSeconds kNow = 1000;

    Device() {
        restart();
        logIn(sample::loginDataWithSpecs());
    }

    void restart() {
        data.emplace(folder.path(), signedFiles);
        data->specs.onUnreadable = [this](const std::string& file) { unreadable.push_back(file); };
    }

    LoadRequest logIn(const Json& reply) {
        LoadRequest request = prepareLoginLoad(*data, origin);
        EXPECT_TRUE(applyLoginLoad(*data, reply, origin, kNow));
        return request;
    }

    files::ScratchFolder folder;
    SignedFiles signedFiles{folder.path(), {"prefix", "suffix", "salt"}};
    LoadOrigin origin{.build = 100, .serverUrl = "http://one"};
    std::optional<PlayerData> data;
    std::vector<std::string> unreadable;
};

/// One field of each record, for comparing lists.
template <typename Record, typename Value>
std::vector<Value> each(const std::vector<Record>& records, Value Record::*field) {
    std::vector<Value> values;
    for (const Record& record : records) {
        values.push_back(record.*field);
    }
    return values;
}

}  // namespace brimhold
