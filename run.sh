#!/usr/bin/env bash
# Installs what is missing, builds, and plays Brimhold against the local stand-in server.
set -euo pipefail
root=$(cd "$(dirname "$0")" && pwd)

usage() {
    cat <<USAGE
Usage: $0 [--account new|veteran] [--data-dir DIR] [--war] [--fullscreen] [--verbose]

  --account   "veteran" (the default) has every building open; "new" starts from nothing.
              Each has its own saved game.
  --data-dir  Where the saved games are kept (default: $saves).
  --war       Shows the conquest war and its guilds on the home page.
USAGE
}

saves=${XDG_DATA_HOME:-~/.local/share}/brimhold-local
account=veteran
show_war=false
client_options=()
while (($# > 0)); do
    case $1 in
        --account=* | --data-dir=*) set -- "${1%%=*}" "${1#*=}" "${@:2}"; continue ;;
        --account) account=${2:-}; shift ;;
        --data-dir) saves=${2:-}; shift ;;
        --war) show_war=true ;;
        --fullscreen | --verbose) client_options+=("$1") ;;
        -h | --help) usage; exit 0 ;;
        *) usage >&2; exit 2 ;;
    esac
    shift || true
done
if [[ -z $saves || ! $account =~ ^(new|veteran)$ ]]; then
    usage >&2
    exit 2
fi

give_up() {
    echo "$1" >&2
    exit 2
}

if [[ -z ${DISPLAY:-}${WAYLAND_DISPLAY:-}${SDL_VIDEODRIVER:-} ]]; then
    give_up "No window can be opened here: start the game on a desktop, or set DISPLAY."
fi

game=$saves/$account
if ! mkdir -p "$game" 2>/dev/null || [[ ! -w $game ]]; then
    give_up "Cannot write to $game: name another folder with --data-dir."
fi
exec 9>"$game/lock"
flock --nonblock 9 || give_up "This game is already running: close it, or use another --data-dir."

build=$root/build
# After an upgrade of the system, programs that were built before it no longer start.
is_built() {
    [[ -x $build/bin/brimhold && -f $build/generated/content.stamp ]] &&
        "$build/bin/brimhold-standin" --help >/dev/null 2>&1
}
if [[ -w $build || (! -e $build && -w $root) ]]; then
    if ! is_built; then
        echo "The game is built first. That takes about $(((40 + $(nproc) - 1) / $(nproc))) minutes on this machine, once."
    fi
    "$root/scripts/build.sh" default build brimhold brimhold-standin content game-data 9>&-
elif ! is_built; then
    give_up "Cannot build in $build: run this as its owner, or in a copy of the folder."
fi

# The client trusts what it has downloaded. Once it no longer knows in which language that is, it
# forgets it by itself. Delete nothing more here: an older save keeps the player's own in the same folder.
forget_stale_content() {
    local fingerprint
    fingerprint=$(cd "$build" && find cdn/version.txt data -type f -print0 | LC_ALL=C sort -z | xargs -0 cksum | cksum)
    if [[ $(cat "$game/content" 2>/dev/null) != "$fingerprint" ]]; then
        rm -f "$game/client/documents/client_language.dat"
        echo "$fingerprint" >"$game/content"
    fi
}

# In the background, so that a signal to this script is handled at once. The program ends with the
# script, even when that is killed.
start() {
    setpriv --pdeathsig TERM "$@" 9>&- &
    children+=($!)
}

# The server writes the client's settings when it is ready.
start_server() {
    rm -f "$game/server/client.toml"
    start "$build/bin/brimhold-standin" --data-dir "$game/server" --port 0 --account "$account" \
        >"$game/server.log" 2>&1
    until [[ -f $game/server/client.toml ]]; do
        if ! kill -0 "${children[0]}" 2>/dev/null; then
            give_up "The stand-in server did not start: $(tail -n 1 "$game/server.log")"
        fi
        sleep 0.05
    done
}

children=()
trap 'kill "${children[@]}" 2>/dev/null || true; wait' EXIT
trap 'exit 130' INT
trap 'exit 143' TERM HUP

forget_stale_content
start_server
sed -i "s/^show_war = .*/show_war = $show_war/" "$game/server/client.toml"
start "$build/bin/brimhold" --config "$game/server/client.toml" --data-dir "$game/client" \
    "${client_options[@]}"
wait "${children[1]}"
