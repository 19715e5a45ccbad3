#!/usr/bin/env bash
# Runs a compiler, after the file that it is to write was removed.
#
# ccache takes an old precompiled header for one that is in use, and then does not look at the headers
# that go into the new one: it would return one with outdated contents.
for ((i = 1; i < $#; i++)); do
    if [[ ${!i} == -o ]]; then
        output=$((i + 1))
        rm -f "${!output}"
    fi
done
exec "$@"
