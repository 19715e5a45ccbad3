// The machine's two clocks. The first one measures time, and the second one only names it.
#pragma once

namespace brimhold {

// Seconds since the machine was started. They pass while it sleeps too, and nobody can set them.
double uptime();

// What the PC shows as its date, in seconds since 1970. The player, the network or the other system
// on the disk may set it to anything at any moment, so no two of its values may be compared.
double settableDate();

}  // namespace brimhold
