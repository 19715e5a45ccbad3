#!/usr/bin/env bash
# Checks that every C++ file is formatted. With --fix it formats them.
set -euo pipefail
cd "$(dirname "$0")/.."

mode=(--dry-run --Werror)
if [[ ${1:-} == --fix ]]; then
    mode=(-i)
fi

find src standin tools tests bench \( -name '*.cpp' -o -name '*.h' \) -print0 |
    xargs -0 -n 50 -P "$(nproc)" clang-format-14 "${mode[@]}"
