# Functions for ./run and ./test, which source this file: install packages and build.

# Relative paths, so that all clones can share the cache of ccache.
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1

# step NAME HELP COMMAND...: runs the command and prints one line, or HELP if it fails. Its output goes to build/log.
step() {
    local name=$1 help=$2
    shift 2
    mkdir -p build/log
    local log="build/log/${name// /-}.txt" start=$SECONDS
    printf '%s: ' "$name"
    if "$@" >"$log" 2>&1; then
        echo "done ($((SECONDS - start)) s)"
        grep '^note: ' "$log"
        return 0
    fi
    echo "FAILED"
    grep -E -A5 "error: |CMake Error|, not found$" "$log" | head -n 30 | grep . ||
        grep -E "FAILED|Failure|[Ee]xception|^[^ ]+: " "$log" | head -n 30 | grep . || tail -n 15 "$log"
    echo "-> $help (full log: $log)"
    return 1
}

install_packages() {
    local missing="" sudo=""
    if ! command -v dpkg-query; then
        echo "note: this is not Debian; the packages in packages.txt must already be installed"
        return 0
    fi
    for package in $(grep -v '^#' packages.txt); do
        dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q "ok installed" || missing="$missing $package"
    done
    [ -z "$missing" ] && return 0
    [ "$(id -u)" = 0 ] || sudo="sudo"
    $sudo apt-get update -q && $sudo env DEBIAN_FRONTEND=noninteractive apt-get install -y -q --no-install-recommends $missing
}

# configure FOLDER [cmake options]
configure() {
    local folder=$1
    shift
    cmake -S . -B "$folder" -G Ninja -DCMAKE_C_COMPILER=clang-19 -DCMAKE_CXX_COMPILER=clang++-19 \
        -DCMAKE_C_COMPILER_LAUNCHER=ccache -DCMAKE_CXX_COMPILER_LAUNCHER=ccache "$@"
}
