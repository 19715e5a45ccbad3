// Linked into every program of a sanitizer build. The graphics driver keeps memory in its own
// globals; once it is unloaded, the leak check would take that memory for lost.

extern "C" int dlclose(void* /*library*/) {
    return 0;
}
