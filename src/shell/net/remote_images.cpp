#include "shell/net/remote_images.h"

#include "core/crypto.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "engine/engine.h"
#include "engine/net/http.h"
#include "shell/game.h"

namespace brimhold {

void RemoteImages::add(Scope& scope, Handle<Group> group, std::string url, Listener listener,
                       std::optional<Size> size) {
    Entry entry{scope.token(), std::move(group), std::move(url), std::move(listener), size};
    if (files::exists(fileOf(entry))) {
        deliver(entry);
    } else {
        queue_.push_back(std::move(entry));
    }
}

bool RemoteImages::start() {
    if (exiting || queue_.empty()) {
        return false;
    }
    // A listener may add, start or cancel, so everything is tested again after each one.
    while (!exiting && !queue_.empty() && !transfer_.active()) {
        const Entry& head = queue_.front();
        if (head.wanted.active() && head.group && !files::exists(fileOf(head))) {
            fetchHead();
        } else {
            deliverHead();
        }
    }
    return true;
}

void RemoteImages::cancel() {
    transfer_.cancel();
    queue_.clear();
}

std::filesystem::path RemoteImages::fileOf(const Entry& entry) const {
    return game_.folder.temporary() / (sha1Hex(entry.url) + ".jpg");
}

void RemoteImages::fetchHead() {
    const auto onDone = [this](const HttpResponse& response) {
        transfer_ = {};
        if (!response.ok() || !exiting) {
            deliverHead();
            start();
        }
    };
    const Entry& head = queue_.front();
    transfer_ = game_.http.download(scope_, fileOf(head), {.url = head.url, .onDone = onDone});
}

void RemoteImages::deliverHead() {
    const Entry entry = std::move(queue_.front());
    queue_.pop_front();
    deliver(entry);
}

void RemoteImages::deliver(const Entry& entry) const {
    if (!entry.wanted.active() || !entry.group) {
        return;
    }
    const std::filesystem::path file = fileOf(entry);
    Handle<Image> image;
    if (TextureRef texture = files::exists(file) ? game_.engine.textures.load(file) : nullptr) {
        image = entry.group->add<Image>(std::move(texture), Point{}, entry.size);
    } else {
        files::remove(file);
    }
    if (entry.listener) {
        entry.listener(image);
    }
}

}  // namespace brimhold
