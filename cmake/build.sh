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

# Whether a build was made in this folder, which was not moved, renamed or copied since.
is_at_home() {
    [[ $root/build/$1/bin/resources/Translations -ef $root/resources/Translations ]]
}

# Whether all libraries of a build are here. An upgrade of the system may have replaced them.
loads() {
    local tree=$root/build/$1 libraries
    is_of_this_system "$tree/loads" && return
    libraries=$(ldd "$tree"/bin/{archer,lib*.so} 2>&1) && [[ $libraries != *"not found"* ]] || return
    { echo "$system" >"$tree/loads"; } 2>/dev/null || true  # it may be somebody else's
}

# Ends the command where nothing can be built: in somebody else's folder, on a USB stick, which holds no links, and
# where a name has signs that CMake takes for its own.
expect_fit_folder() {
    local signs='[][#;$"<>|\\]' link=$root/build/link.$$
    { [[ $root != *$signs* ]] && mkdir -p "$root/build" && ln -s . "$link" && rm "$link"; } 2>/dev/null ||
        fail "cannot build in $root; copy the folder to your home, with a simple name"
}

# Installs the missing ones of the packages that the file `packages` lists. On systems without apt-get, CMake reports
# what is missing.
install_packages() {
    local stamp=$root/build/packages.installed log=$root/build/packages.log
    [[ $stamp -nt $root/packages ]] && is_of_this_system "$stamp" && return
    command -v apt-get >/dev/null || return 0

    local installed missing apt=(env DEBIAN_FRONTEND=noninteractive apt-get -y -o DPkg::Lock::Timeout=300)
    installed=$(dpkg-query --show --showformat='${db:Status-Abbrev}${Package}\n' | sed -n 's/^ii *//p')
    missing=$(comm -13 <(sort <<<"$installed") <(sort "$root/packages") | xargs)
    if [[ $missing ]]; then
        echo "Packages are missing, and take a minute or two to install: $missing" >&2
        if ((EUID)); then
            { command -v sudo && sudo true; } </dev/null >/dev/null ||  # sudo says why it refuses
                fail "packages are missing. Install them with: su - -c 'apt-get update; apt-get install $missing'"
            apt=(sudo "${apt[@]}")
        fi
        # This may fail where the server of an unneeded list is away, and fails at once while another program does it.
        until "${apt[@]}" update </dev/null &>"$root/build/update.log"; do
            { ((SECONDS < 300)) && grep -q lists/lock "$root/build/update.log"; } || break
            sleep 5
        done
        # shellcheck disable=SC2086
        "${apt[@]}" install --no-install-recommends $missing </dev/null &>"$log" ||
            fail "cannot install packages; is there a network? $(grep -m1 '^E:' "$log") (more in $log)"
    fi
    echo "$system" >"$stamp"
}

# Throws the build of a preset away, all but the choice of its settings. It is renamed first, so that nobody who stops
# this is left with half a build.
discard_build() {
    local tree=$root/build/$1 made_in=$2 settings
    settings=$(grep -s '^BUILD_SETTINGS:' "$tree/CMakeCache.txt" || true)
    mv "$tree" "$tree.old"
    mkdir "$tree"
    echo "${settings/"=$made_in/"/"=$root/"}" >"$tree/CMakeCache.txt"
    rm -rf "$tree.old"
}

# A build knows the folder in which it was made. When that was moved, renamed or copied, it is made anew.
discard_moved_build() {
    is_at_home "$1" && return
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
# successful build began. A second build of the same preset waits until the first has ended. The lock ends with the
# subshell, so the app does not hold it.
build() {
    expect_fit_folder
    (
        flock --nonblock 9 || { echo "Waiting until another build has ended" >&2 && flock 9; }
        install_packages
        preset=$1 tree=$root/build/$1
        rm -rf "$tree.old"  # left behind if somebody has stopped its deletion
        discard_moved_build "$preset"
        [[ ! -e $tree/bin/archer ]] || loads "$preset" || discard_build "$preset" "$root"
        # The compiler cache is usually in the home folder.
        [[ -w ${HOME-} ]] || export CCACHE_DIR=$root/build/ccache
        mkdir -p "$tree"
        touch "$tree/building"
        if [[ ! $tree/build.ninja -nt $root/CMakePresets.json ]]; then
            (cd "$root" && cmake --preset "$preset") </dev/null >&2
        fi
        cmake --build "$tree" --target "${@:2}" </dev/null >&2
        mv "$tree/building" "$tree/built"
    ) 9>"$root/build/$1.lock"
}
