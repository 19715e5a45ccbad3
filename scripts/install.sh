#!/usr/bin/env bash
# Installs what is missing to build and play on Debian 12. With --lint, also the style checkers.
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

as_root() {
    if ((EUID == 0)); then
        "$@"
    else
        sudo "$@"
    fi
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
    if ((EUID != 0)) && ! command -v sudo >/dev/null; then
        echo "There is no sudo here. Run this as root, then try again:" >&2
        echo "apt-get update && apt-get install --no-install-recommends ${missing[*]}" >&2
        exit 1
    fi
    echo "Installing ${missing[*]}"
    as_root apt-get update -qq
    as_root env DEBIAN_FRONTEND=noninteractive \
        apt-get install -y -qq --no-install-recommends "${missing[@]}"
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
    npm install --ignore-scripts --no-audit --no-fund
fi
