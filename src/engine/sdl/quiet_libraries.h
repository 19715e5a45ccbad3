// Keeps the system's libraries from writing to standard error for as long as it lives.
#pragma once

namespace brimhold {

// Wayland and ALSA print their own complaints, and SDL offers no way to stop them. Put one
// around a single call whose failure the caller reports: our own log is silent meanwhile too.
// For the main thread only.
class QuietLibraries {
public:
    QuietLibraries();
    ~QuietLibraries();
    QuietLibraries(const QuietLibraries&) = delete;
    QuietLibraries& operator=(const QuietLibraries&) = delete;

private:
    int standardError_;
};

}  // namespace brimhold
