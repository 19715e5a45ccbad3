// Notices that the desktop shows at a later time, as long as the program still runs by then.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace brimhold {

class Clock;

struct Notification {
    std::string title = "Brimhold";
    std::string text;
    // Played with it, where the desktop can.
    std::filesystem::path sound;
};

// 0 stands for none.
using NotificationId = int;

class DeviceNotifications {
public:
    struct Scheduled {
        NotificationId id = 0;
        double due = 0;  // On the clock's uptime.
        Notification notification;
    };

    explicit DeviceNotifications(const Clock& clock) : clock_(clock) {}

    NotificationId schedule(double delaySeconds, Notification notification);
    // Does nothing for one that was shown or cancelled.
    void cancel(NotificationId id);
    const std::vector<Scheduled>& pending() const { return pending_; }

    // Shows those that are due. It must be called while the application is suspended, too.
    void poll();
    // Without this, those that are due are only logged.
    void useDesktop() { onDesktop_ = true; }

private:
    const Clock& clock_;
    std::vector<Scheduled> pending_;
    NotificationId lastId_ = 0;
    bool onDesktop_ = false;
};

}  // namespace brimhold
