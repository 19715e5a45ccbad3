#!/usr/bin/env bash
# Measures the built game from outside: its first frame, its memory, and its load when minimised.
# Needs the packages xvfb and xdotool. docs/performance.md has the limits.
set -euo pipefail
bin=$(cd "$(dirname "$0")/.." && pwd)/build/bin
work=$(mktemp -d)
children=()
trap 'kill "${children[@]}" 2>/dev/null || true; wait; rm -rf "$work"' EXIT

# Runs a command in the background until the script ends, and leaves its id in $child.
spawn() {
    "$@" <&0 &
    child=$!
    children+=("$child")
}

# Repeats a command until it succeeds, for as long as the newest child lives.
await() {
    until "$@"; do
        kill -0 "$child"
        sleep 0.005
    done
}

now_ms() { date +%s%3N; }
processor_ms() { awk -v ticks="$(getconf CLK_TCK)" '{ print ($14 + $15) * 1000 / ticks }' "/proc/$child/stat"; }
peak_mb() { awk '/VmHWM/ { print int($2 * 1024 / 1e6) }' "/proc/$child/status"; }

start_game() {
    : >"$work/log"
    spawn "$bin/brimhold" --config "$config" --data-dir "$work/driven/client" --verbose 2>"$work/log"
    await grep -q "first frame" "$work/log"
}

stop() {
    kill "$child"
    wait "$child" || true
    unset 'children[-1]'
}

first_frame() {
    local start
    for _ in 1 2 3 4 5; do
        start=$(now_ms)
        start_game
        echo "first frame: $(($(now_ms) - start)) ms by the clock, $(processor_ms) ms of processor time"
        stop
    done
}

# The scripted player draws every page in one process.
all_pages() {
    local page
    {
        echo login
        for page in $(echo pages | "${driver[@]}" - | grep -Ev '^(log|intro|language|china)'); do
            printf 'open %s\nwait 500\nshot %s\n' "$page" "$work/page.png"
        done
        printf 'shot %s\nwait 100000000\n' "$work/last.png"
    } >"$work/tour.drive"
    spawn "${driver[@]}" --size 1280x720 "$work/tour.drive"
    await test -f "$work/last.png"
    echo "resident at most, after drawing every page: $(peak_mb) MB"
    stop
}

minimised() {
    local window before seconds=20
    start_game
    window=$(xdotool search --sync --name '^Brimhold$')
    until grep -q varn_init_new "$work/log"; do
        # The start button.
        xdotool mousemove --window "$window" 1090 637 click 1
        sleep 1
    done
    sleep 10
    echo "resident at most, from the start to the home page: $(peak_mb) MB"
    # Without a window manager, this is how a window is minimised.
    xdotool windowunmap --sync "$window"
    sleep 2
    before=$(processor_ms)
    sleep "$seconds"
    echo "minimised: $(($(processor_ms) - before)) ms of processor time in $seconds s"
    stop
}

spawn Xvfb -displayfd 3 -screen 0 1600x900x24 3>"$work/display" 2>/dev/null
await test -s "$work/display"
DISPLAY=:$(<"$work/display")
export DISPLAY SDL_AUDIODRIVER=dummy
spawn "$bin/brimhold-standin" --data-dir "$work/server" --port 0 --account veteran 2>/dev/null
await test -f "$work/server/client.toml"
config=$work/server/client.toml
driver=("$bin/brimhold-drive" --config "$config" --data-dir "$work/driven")
echo login | "${driver[@]}" -

echo "With the graphics driver"
first_frame
echo "Without it"
export SDL_RENDER_DRIVER=software SDL_FRAMEBUFFER_ACCELERATION=0
first_frame
minimised
all_pages
