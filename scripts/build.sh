#!/usr/bin/env bash
# scripts/build.sh PRESET FOLDER [TARGET...] installs what is missing, configures and builds.
# With STRICT in the environment warnings are errors. They are for nobody else: another compiler warns
# of other things.
set -euo pipefail
cd "$(dirname "$0")/.."
preset=$1
folder=$2
shift 2

scripts/install.sh

# CMake refuses a build folder that has been moved or copied with the project, unless it starts afresh.
configured_for=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null || true)
[[ $configured_for -ef . ]] || fresh=--fresh
cmake --preset "$preset" --log-level WARNING ${fresh:+"$fresh"} \
    -DCMAKE_COMPILE_WARNING_AS_ERROR="${STRICT:-OFF}" >/dev/null

# A compiler can take a gigabyte, so a machine with many cores and little memory uses fewer.
gigabytes=$(awk '/MemTotal/ { print int($2 / 1e6) }' /proc/meminfo)
jobs=$(($(nproc) < gigabytes ? $(nproc) : gigabytes))
ninja -C "$folder" -j "${CMAKE_BUILD_PARALLEL_LEVEL:-$((jobs > 0 ? jobs : 1))}" "$@"
