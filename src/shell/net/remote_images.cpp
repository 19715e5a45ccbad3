/*
 * Shows pictures from the web in groups of the display, keeping each file under the hash of its
 * address. A stored picture is delivered at once; others wait in a queue that start() works
 * through, one transfer at a time. The head stays in the queue during its transfer, and since
 * add() only appends, it is still the right entry when the transfer ends.
 */
#include "shell/net/remote_images.h"

#include "core/crypto.h"
#include "core/storage/data_folder.h"
#include "engine/engine.h"
#include "engine/net/http.h"
#include "shell/game.h"
#include "shell/toolkit/resources.h"

namespace brimhold {

void RemoteImages::add(Scope& scope, Handle<Group> group, std::string url, Listener listener,
                       std::optional<Size> size) {
    const std::string name = sha1Hex(url) + ".jpg";
    Entry entry{scope.token(), std::move(group), std::move(url), name, std::move(listener), size};
    if (game_.resources.fileCheckfcn(entry.name)) {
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
        if (head.wanted.active() && head.group && !game_.resources.fileCheckfcn(head.name)) {
            fetchHead();
        } else {
            deliverHead();
        }
    }
    // Says that there was something to do, not that a transfer is under way.
    return true;
}

void RemoteImages::cancel() {
    transfer_.cancel();
    queue_.clear();
}

void RemoteImages::fetchHead() {
    const auto onDone = [this](const HttpResponse& response) {
        // Emptied first, because the loop in start() does not go on while a transfer is active.
        transfer_ = {};
        if (!response.ok() || !exiting) {
            deliverHead();
            start();
        }
    };
    const Entry& head = queue_.front();
    transfer_ = game_.http.download(scope_, game_.folder.temporary() / head.name,
                                    {.url = head.url, .onDone = onDone});
}

void RemoteImages::deliverHead() {
    // Taken out before delivery, since the listener may add to the queue or clear it.
    const Entry entry = std::move(queue_.front());
    queue_.pop_front();
    deliver(entry);
}

void RemoteImages::deliver(const Entry& entry) const {
    if (!entry.wanted.active() || !entry.group) {
        return;
    }
    Handle<Image> image;
    if (game_.resources.fileCheckfcn(entry.name)) {
        TextureRef texture = game_.engine.textures.load(game_.folder.temporary() / entry.name);
        image = entry.group->add<Image>(std::move(texture), Point{}, entry.size);
    }
    // Called after a failed download too, then with an empty handle.
    if (entry.listener) {
        entry.listener(image);
    }
}

}  // namespace brimhold
