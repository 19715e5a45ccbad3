#!/usr/bin/env bash
# Refuses every include that points the wrong way. The optional argument is the tree to check.
set -euo pipefail
cd "${1:-$(dirname "$0")/..}"

# shellcheck disable=SC2016
find src standin tools \( -name '*.cpp' -o -name '*.h' \) -print0 | sort -z | xargs -0 awk '
    # What each folder may include besides itself. The longest match holds.
    BEGIN {
        shared = "core engine data texts shell common"
        uses["src"]              = shared  # any feature
        uses["src/core"]         = ""
        uses["src/engine"]       = "core"
        uses["src/data"]         = "core"
        uses["src/shell"]        = "core engine data texts"
        uses["src/combat/rules"] = "core data"
        uses["src/battle"]       = shared " combat"
        uses["src/conquest"]     = shared " combat battle formation"
        uses["src/proto"]        = shared " combat battle/rules"
        uses["src/proto/rules"]  = "core data combat/rules"
        uses["src/legacy"]       = shared " combat"
        uses["src/legacy/battle/rules"] = "core data combat/rules"
        uses["src/app"]          = "any-of-the-client"
        uses["standin"]          = "core data combat/rules"
        uses["tools/content"]    = "core standin/tables"
        uses["tools/drive"]      = "any-of-the-client proto legacy standin"
        uses["tools/playthrough"] = "any-of-the-client standin tools/drive"
    }

    function within(path, folder) {
        return index(path, folder "/") == 1
    }

    function refuse(reason) {
        printf "%s:%d: %s\n", FILENAME, FNR, reason
        failed = 1
    }

    function allowed(header,    list, i) {
        if (within(header, own)) {
            return 1
        }
        for (i = split(uses[rule], list, " "); i > 0; i--) {
            if (within(header, list[i])) {
                return 1
            }
            if (list[i] == "any-of-the-client" && header !~ /^(proto|legacy|standin|tools|tests|bench)\//) {
                return 1
            }
        }
        return 0
    }

    FNR == 1 {
        rule = ""
        for (folder in uses) {
            if (within(FILENAME, folder) && length(folder) > length(rule)) {
                rule = folder
            }
        }
        split(FILENAME, steps, "/")
        own = rule == "src" ? steps[2] : rule
        sub(/^src\//, "", own)
    }

    /^ *# *include *[<"]SDL/ && !within(FILENAME, "src/engine/sdl") {
        refuse("only src/engine/sdl may include SDL")
    }

    /^ *# *include *"/ {
        split($0, pieces, "\"")
        if (pieces[2] ~ /\.\./ || !allowed(pieces[2])) {
            refuse(own " may not include " pieces[2])
        }
    }

    END {
        exit failed
    }
'
