# What ./play and ./check share: install what is missing, build the game.
# Both set `root` to the project's folder before they read this.

packages=(
    # tools
    clang-19 lld-19 llvm-19 libclang-rt-19-dev cmake ninja-build pkg-config ccache xvfb xauth
    # window, drawing, sound
    libsdl2-dev librsvg2-dev libpango1.0-dev libcairo2-dev libopenal-dev libsndfile1-dev
    fonts-noto-core fonts-noto-cjk fonts-noto-color-emoji
    # network, ciphers, data, texts
    ca-certificates xdg-utils libcurl4-openssl-dev libssl-dev zlib1g-dev libsimdjson-dev libyaml-cpp-dev libpugixml-dev
    libglm-dev libicu-dev libfmt-dev
    # the local server
    libcpp-httplib-dev libsqlite3-dev
    # tests
    libgtest-dev libgmock-dev libbenchmark-dev
)

[[ -w ${TMPDIR:-/tmp} ]] || unset TMPDIR  # as su leaves it, where everybody has a folder of his own

# Asking the package database takes a few hundredths of a second, so no note of an earlier run is kept.
install_packages() {
    local missing
    missing=$(comm -23 <(printf '%s\n' "${packages[@]}" | sort) <(
        dpkg-query -W -f='${db:Status-Status} ${Package}\n' "${packages[@]}" 2>/dev/null |
            sed -n 's/^installed //p' | sort) | xargs)
    [[ $missing ]] || return 0

    local as_root=()
    if ((EUID != 0)); then
        as_root=(sudo)
        if ! command -v sudo >/dev/null || ! sudo -v; then
            echo "Some Debian packages are missing. Run this line as root, then start again:"
            echo "apt-get update && apt-get install -y --no-install-recommends $missing"
            exit 1
        fi >&2
    fi
    echo "Installing $missing"
    local apt=("${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=600)
    "${apt[@]}" update
    "${apt[@]}" install -y --no-install-recommends $missing >/dev/null
}

# Builds a preset of CMakePresets.json: all of it, or what else is said, such as --target game.
build() {
    local cache="$root/build/$1/CMakeCache.txt" home="" fresh=()
    if [[ $(find "$root" -type d ! -user "$EUID" ! -writable -print -quit) ]]; then  # as after "sudo ./play"
        echo "Not everything in this folder is yours. Take it back by this line, then start again without sudo:"
        echo "sudo chown -R $(id -un) $(printf %q "$root")"
        exit 1
    fi >&2
    # Where there is no home to write to, as in some containers, ccache keeps its objects here.
    [[ -w ~ ]] || export CCACHE_DIR=${CCACHE_DIR:-$root/build/ccache}
    [[ -e $cache ]] && home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$cache")
    [[ -z $home || $home -ef $root ]] || fresh=(--fresh)  # the whole folder has been moved or copied
    (cd "$root" && cmake --preset "$1" "${fresh[@]}" --log-level=WARNING >/dev/null && cmake --build --preset "$@")
}
