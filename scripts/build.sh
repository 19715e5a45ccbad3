#!/usr/bin/env bash
# scripts/build.sh PRESET FOLDER [TARGET...] installs what is missing, configures and builds.
set -euo pipefail
cd "$(dirname "$0")/.."
preset=$1
folder=$2
shift 2

scripts/install.sh
cmake --preset "$preset" --log-level WARNING >/dev/null

# A compiler can take a gigabyte, so a machine with many cores and little memory uses fewer.
gigabytes=$(awk '/MemTotal/ { print int($2 / 1e6) }' /proc/meminfo)
jobs=$(($(nproc) < gigabytes ? $(nproc) : gigabytes))
ninja -C "$folder" -j "${CMAKE_BUILD_PARALLEL_LEVEL:-$((jobs > 0 ? jobs : 1))}" "$@"
