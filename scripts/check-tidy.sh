#!/usr/bin/env bash
# Runs clang-tidy on the given .cpp files, or on all of the programs'. It needs a built build/.
#
# A file that passed is not checked again until it, a header that it includes, or the list of checks
# changes. The marks are kept outside the tree, so that a fresh clone profits from them too.
set -euo pipefail
cd "$(dirname "$0")/.."

export passed=${XDG_CACHE_HOME:-$HOME/.cache}/brimhold/tidy
export database=build/tidy
mkdir -p "$passed" "$database"

# Clang cannot read g++'s precompiled header, and would try to if it found one beside the text.
cp build/CMakeFiles/precompiled_standard.dir/cmake_pch.hxx "$database/precompiled.h"
sed -E "s|-include [^ ]*cmake_pch.hxx|-include $PWD/$database/precompiled.h|; s/ -o / -w -o /" \
    build/compile_commands.json >"$database/compile_commands.json"

# Prints a file and the project's headers that it includes, directly or not.
sources_of() {
    local -A seen=([$1]=1)
    local queue=("$1") header found
    while ((${#queue[@]} > 0)); do
        printf '%s\n' "${queue[@]}"
        found=$(sed -n 's/^#include "\(.*\)".*/\1/p' "${queue[@]}")
        queue=()
        for header in $found; do
            [[ -f $header ]] || header=src/$header
            if [[ -f $header && -z ${seen[$header]:-} ]]; then
                seen[$header]=1
                queue+=("$header")
            fi
        done
    done
}

check() {
    local mark report
    mark=$passed/$({ echo .clang-tidy && sources_of "$1"; } | xargs cat | sha1sum | cut -c 1-40)
    if [[ -f $mark ]]; then
        return 0
    fi
    if ! report=$(clang-tidy-16 -p "$database" --quiet "$1" 2>&1); then
        echo "$report"
        return 1
    fi
    touch "$mark"
}
export -f sources_of check

if (($# == 0)); then
    mapfile -t files < <(find src standin tools -name '*.cpp' | sort)
    set -- "${files[@]}"
fi
# shellcheck disable=SC2016
printf '%s\0' "$@" | xargs -0 -n 1 -P "${JOBS:-$(nproc)}" bash -c 'check "$1"' _
echo "clang-tidy: $# files are clean"
