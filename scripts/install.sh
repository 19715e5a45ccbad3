#!/usr/bin/env bash
# Installs what is missing to build and play on Debian. With --lint, also the style checkers.
set -euo pipefail
cd "$(dirname "$0")/.."

packages=(
    # Building
    g++ cmake ninja-build ccache mold pkgconf ca-certificates
    # Core
    libfmt-dev libspdlog-dev libutfcpp-dev nlohmann-json3-dev libpugixml-dev libssl-dev
    libsqlite3-dev libsqlitecpp-dev libtomlplusplus-dev libcli11-dev
    # Window and text; Mesa also draws where there is no display
    libsdl2-dev libsdl2-ttf-dev libfontconfig-dev libicu-dev fonts-noto-cjk
    libgl1 libgl1-mesa-dri libegl1 libegl-mesa0
    # Pictures
    libpng-dev libturbojpeg0-dev libdeflate-dev
    # Sound and video
    libsdl2-mixer-dev libavformat-dev libavcodec-dev libavutil-dev libswscale-dev libswresample-dev
    # Network and desktop
    libcurl4-openssl-dev libasio-dev libnotify-dev xdg-utils
    # Stand-in server and content
    libcpp-httplib-dev librsvg2-dev libcairo2-dev libjpeg62-turbo-dev libsndfile1-dev
    # Tests and benchmarks
    libgtest-dev libgmock-dev libbenchmark-dev
)
if [[ ${1:-} == --lint ]]; then
    packages+=(clang-format-14 clang-tidy-16 shellcheck)
fi

glyphs=@iconify-json/game-icons

# advise PACKAGE... tells a user without the right to install what another one must do.
advise() {
    echo "These packages are missing, and you cannot install them. Run this as root, then try again:" >&2
    echo "apt-get update; apt-get install --no-install-recommends $*" >&2
    exit 1
}

give_up() {
    cat >&2 <<REASONS
The packages could not be installed; the lines above say why. The likely reasons:
- This machine is not connected, or its disk is full.
- Another program is installing packages. Try again when it has finished.
- An entry in /etc/apt/sources.list or below /etc/apt/sources.list.d is wrong.
REASONS
    exit 1
}

glyphs_are_installed() {
    local pinned
    pinned=$(sed -n "s|.*\"$glyphs\": \"\(.*\)\".*|\1|p" package.json)
    grep -qs "\"version\": \"$pinned\"" "node_modules/$glyphs/package.json"
}

install_packages() {
    local package missing=()
    for package in "$@"; do
        if [[ $(dpkg-query -W -f '${db:Status-Status}\n' "$package" 2>/dev/null) != installed* ]]; then
            missing+=("$package")
        fi
    done
    if ((${#missing[@]} == 0)); then
        return
    fi
    echo "Installing ${missing[*]}"
    local as_root=()
    if ((EUID != 0)); then
        as_root=(sudo)
        sudo true || advise "${missing[@]}"
    fi
    # One broken source fails the whole update, and the packages may well come from the others.
    "${as_root[@]}" apt-get update -qq || true
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=300 \
        install -y --no-install-recommends "${missing[@]}" || give_up
}

if ! glyphs_are_installed && ! command -v npm >/dev/null; then
    packages+=(npm)
fi

if command -v dpkg-query >/dev/null; then
    install_packages "${packages[@]}"
else
    echo "This is not Debian, so nothing is installed. You need the likes of: ${packages[*]}" >&2
fi

if ! glyphs_are_installed; then
    npm install --ignore-scripts --no-audit --no-fund || give_up
fi
