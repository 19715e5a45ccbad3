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

# CMake remembers where it found everything, and a precompiled header serves only the compiler that made
# it. Both are made afresh for another compiler, as after an upgrade of the system, and when CMake refuses
# the folder, for example because the project has been moved.
compiler=$(LC_ALL=C c++ --version)
if [[ $(cat "$folder/compiler" 2>/dev/null) != "$compiler" ]] || ! configure 2>/dev/null; then
    configure --fresh
    echo "$compiler" >"$folder/compiler"
fi

# A compiler can take a gigabyte, so a machine with many cores and little memory uses fewer.
gigabytes=$(awk '/MemTotal/ { print int($2 / 1e6) }' /proc/meminfo)
jobs=$(($(nproc) < gigabytes ? $(nproc) : gigabytes))
ninja -C "$folder" -j "${CMAKE_BUILD_PARALLEL_LEVEL:-$((jobs > 0 ? jobs : 1))}" "$@"
