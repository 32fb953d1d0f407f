# What `run`, `test` and `bench` share. They speak on the error output: the program's own output may be read by
# another program, and its input is not theirs.
set -euo pipefail
root=$(dirname "$(realpath "$0")")

fail() {
    echo "$(basename "$0"): $*" >&2
    exit 1
}

# Installs what the file `packages` names and the machine lacks.
install_packages() {
    local stamp=$root/build/packages.installed
    [[ $stamp -nt $root/packages && $stamp -nt /var/lib/dpkg/status ]] && return
    command -v apt-get >/dev/null || fail "this is no Debian: install what the file 'packages' names in your own way"

    local installed missing as_root=()
    installed=$(dpkg-query --show --showformat='${db:Status-Abbrev}${Package}\n' | sed -n 's/^ii *//p')
    missing=$(grep -vxFf <(echo "$installed") "$root/packages" || true)
    if [[ $missing ]]; then
        if ((EUID)); then
            command -v sudo >/dev/null || fail "no sudo here; as root: apt-get install" $missing
            as_root=(sudo)
        fi
        echo "Installing" $missing >&2
        "${as_root[@]}" apt-get update -qq >&2 || fail "cannot read the package lists: is there a network?"
        "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive \
            apt-get install -qq -y --no-install-recommends $missing </dev/null >&2 ||
            fail "these packages could not be installed:" $missing
    fi
    mkdir -p "$root/build"
    touch "$stamp"
}

# build PRESET TARGET...
build() {
    install_packages
    local preset=$1 tree=$root/build/$1
    shift
    if [[ ! $tree/build.ninja -nt $root/CMakePresets.json ]]; then
        (cd "$root" && cmake --preset "$preset") </dev/null >&2
    fi
    cmake --build "$tree" --target "$@" </dev/null >&2
}
