#!/usr/bin/env bash
# scripts/build.sh PRESET FOLDER [TARGET...] installs what is missing, configures and builds.
# With STRICT in the environment warnings are errors. They are for nobody else: another compiler warns
# of other things.
set -euo pipefail
# CMake builds everything again when the folder goes by another name, such as that of a link to it.
cd -P "$(dirname "$0")/.."
preset=$1
folder=$2
shift 2

scripts/install.sh

configure() {
    cmake --preset "$preset" --log-level WARNING \
        -DCMAKE_COMPILE_WARNING_AS_ERROR="${STRICT:-OFF}" "$@" >/dev/null
}

# CMake remembers where it found everything. It has to look again on an upgraded system, where its own
# version is another, and in a folder that it refuses, for example because the project has been moved.
version=$(cmake --version | sed -n 's/^cmake version //p')
if [[ ! -d $folder/CMakeFiles/$version ]] || ! configure 2>/dev/null; then
    configure --fresh
fi

# A compiler can take a gigabyte, so a machine with many cores and little memory uses fewer.
gigabytes=$(awk '/MemTotal/ { print int($2 / 1e6) }' /proc/meminfo)
jobs=$(($(nproc) < gigabytes ? $(nproc) : gigabytes))
ninja -C "$folder" -j "${CMAKE_BUILD_PARALLEL_LEVEL:-$((jobs > 0 ? jobs : 1))}" "$@"
