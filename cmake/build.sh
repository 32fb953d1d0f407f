# shellcheck shell=bash
# What the commands beside the README have in common. Messages go to the error output, and the input is not read: both
# may be used by a program that drives the app.
set -euo pipefail
root=$(dirname "$(realpath "$0")")

fail() {
    echo "$(basename "$0"): $*" >&2
    exit 1
}

# The folder may come from another system, together with what was built and found out there.
{ read -r system </etc/machine-id || system=$HOSTNAME; } 2>/dev/null

# Whether `system` was written into this file, and no packages have come or gone since.
is_of_this_system() {
    local known
    [[ $1 -nt /var/lib/dpkg/status ]] && read -r known <"$1" && [[ $known == "$system" ]]
}

# Installs the missing ones of the packages that the file `packages` lists. On systems without apt-get, CMake reports
# what is missing.
install_packages() {
    local stamp=$root/build/packages.installed log=$root/build/packages.log
    [[ $stamp -nt $root/packages ]] && is_of_this_system "$stamp" && return
    command -v apt-get >/dev/null || return 0

    local installed missing apt=(env DEBIAN_FRONTEND=noninteractive apt-get -y)
    installed=$(dpkg-query --show --showformat='${db:Status-Abbrev}${Package}\n' | sed -n 's/^ii *//p')
    missing=$(comm -13 <(sort <<<"$installed") <(sort "$root/packages") | xargs)
    mkdir -p "$root/build"
    if [[ $missing ]]; then
        if ((EUID)); then
            command -v sudo >/dev/null || fail "packages are missing; as root: apt-get install $missing"
            apt=(sudo "${apt[@]}")
        fi
        echo "Installing, which takes a minute or two: $missing" >&2
        "${apt[@]}" update </dev/null &>"$log" || true  # the server of an unneeded list may be unavailable
        # shellcheck disable=SC2086
        "${apt[@]}" install --no-install-recommends $missing </dev/null &>>"$log" ||
            fail "cannot install packages; is there a network? $(grep -m1 '^E:' "$log") (more in $log)"
    fi
    echo "$system" >"$stamp"
}

# Throws the build of a preset away, all but the choice of its settings.
discard_build() {
    local tree=$root/build/$1 made_in=$2 settings
    settings=$(grep '^BUILD_SETTINGS:' "$tree/CMakeCache.txt" || true)
    rm -rf "$tree" 2>/dev/null || fail "cannot build in $root; copy it to a folder of your own"
    mkdir -p "$tree"
    echo "${settings/"=$made_in/"/"=$root/"}" >"$tree/CMakeCache.txt"
}

# A build knows the folder in which it was made. When that was moved, renamed or copied, it is made anew.
discard_moved_build() {
    [[ $root/build/$1/bin/resources/Translations -ef $root/resources/Translations ]] && return  # the usual case
    local made_in
    made_in=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$root/build/$1/CMakeCache.txt" 2>/dev/null || true)
    [[ ! $made_in || $made_in -ef $root ]] || discard_build "$1" "$made_in"
}

# From here on, the script has no display, and an empty home folder that is deleted at its end.
leave_home() {
    home=$(mktemp -d)
    trap 'rm -rf "$home"' EXIT
    unset DISPLAY WAYLAND_DISPLAY XDG_{DATA,CONFIG,CACHE,STATE}_HOME DBUS_SESSION_BUS_ADDRESS
    export HOME=$home XDG_RUNTIME_DIR=$home TMPDIR=$home
}

# build PRESET TARGET...: builds the targets, and with them the app. The file `built` has the time at which the last
# successful build began.
build() {
    install_packages
    discard_moved_build "$1"
    local preset=$1 tree=$root/build/$1
    # The compiler cache is usually in the home folder.
    [[ -w ${HOME-} ]] || export CCACHE_DIR=$root/build/ccache
    mkdir -p "$tree"
    touch "$tree/building"
    if [[ ! $tree/build.ninja -nt $root/CMakePresets.json ]]; then
        (cd "$root" && cmake --preset "$preset") </dev/null >&2
    fi
    cmake --build "$tree" --target "${@:2}" </dev/null >&2
    mv "$tree/building" "$tree/built"
}
