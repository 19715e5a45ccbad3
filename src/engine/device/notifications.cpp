/*
 * Keeps a list of waiting notices and hands those that are due to the desktop through libnotify.
 * schedule stamps each entry with a time on the clock's uptime, and nothing is shown until poll
 * compares that time with the present. Due entries leave the list whether or not the desktop took
 * them, so a failed notice is logged and not tried again.
 */
#include "engine/device/notifications.h"

#include <libnotify/notify.h>

#include <algorithm>

#include "core/log.h"
#include "core/text/utf8.h"
#include "engine/time/clock.h"

namespace brimhold {
namespace {

void showOnDesktop(const Notification& notification) {
    if (!notify_is_initted() && !notify_init("Brimhold")) {
        log::warn("the desktop takes no notifications");
        return;
    }
    NotifyNotification* notice =
        notify_notification_new(utf8::repaired(notification.title).c_str(),
                                utf8::repaired(notification.text).c_str(), nullptr);
    if (!notification.sound.empty()) {
        notify_notification_set_hint_string(notice, "sound-file", notification.sound.c_str());
    }
    GError* error = nullptr;
    if (!notify_notification_show(notice, &error)) {
        log::warn("cannot show a notification: {}", error != nullptr ? error->message : "");
        g_clear_error(&error);
    }
    g_object_unref(notice);
}

}  // namespace

NotificationId DeviceNotifications::schedule(double delaySeconds, Notification notification) {
    // Ids start at 1, which leaves 0 free. At an uptime of 12 a delay of 3 is due at 15.
    pending_.push_back({++lastId_, clock_.uptime() + delaySeconds, std::move(notification)});
    return lastId_;
}

void DeviceNotifications::cancel(NotificationId id) {
    std::erase_if(pending_, [id](const Scheduled& entry) { return entry.id == id; });
}

void DeviceNotifications::poll() {
    // Read once, so that the loop and the erasure agree; otherwise an entry that came due in
    // between would vanish unshown.
    const double now = clock_.uptime();
    const auto isDue = [now](const Scheduled& entry) { return entry.due <= now; };
    for (const Scheduled& entry : pending_) {
        if (!isDue(entry)) {
            continue;
        }
        log::debug("notification: {}", entry.notification.text);
        if (onDesktop_) {
            showOnDesktop(entry.notification);
        }
    }
    std::erase_if(pending_, isDue);
}

}  // namespace brimhold
