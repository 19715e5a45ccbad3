#!/usr/bin/env bash
# Installs what is missing, builds, and runs every test without a display.
#
#   ./test.sh [--sanitize] [CTEST OPTIONS]     such as: ./test.sh -R journey
set -euo pipefail
cd "$(dirname "$0")"

preset=default
folder=build
if [[ ${1:-} == --sanitize ]]; then
    preset=sanitize
    folder=build-sanitize
    shift
    export LSAN_OPTIONS="suppressions=$PWD/tests/leaks.supp:print_suppressions=0"
    export UBSAN_OPTIONS=print_stacktrace=1
    # The leak checker guesses the bounds of thread-local blocks, and crashes when it guesses wrong.
    export ASAN_OPTIONS=intercept_tls_get_addr=0
fi

scripts/build.sh "$preset" "$folder"

# Some tests kill a program, which then cannot tidy up.
TMPDIR=$(mktemp -d)
export TMPDIR
trap 'rm -rf "$TMPDIR"' EXIT

unset DISPLAY WAYLAND_DISPLAY
export SDL_AUDIODRIVER=dummy TZ=UTC
ctest --test-dir "$folder" --parallel "$(nproc)" --output-on-failure --no-tests=error "$@"
