# What ./run and ./test share: installing packages and building. Sourced, not run.

# Tells one line a step, and what to do when it fails; the step's own words are kept in build/log.
step() {
    local name=$1 help=$2
    shift 2
    mkdir -p build/log
    local log="build/log/${name// /-}.txt" start=$SECONDS
    if "$@" >"$log" 2>&1; then
        echo "$name: done ($((SECONDS - start)) s)"
    else
        echo "$name: FAILED"
        grep -E "error|Error|FAILED|Failure|exception|:[0-9]+: " "$log" | head -n 30
        tail -n 15 "$log"
        echo "-> $help (all of it: $log)"
        return 1
    fi
}

install_packages() {
    local packages missing=""
    packages=$(grep -v '^#' packages.txt)
    for package in $packages; do
        dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q "ok installed" || missing="$missing $package"
    done
    [ -z "$missing" ] && return 0
    local sudo=""
    [ "$(id -u)" = 0 ] || sudo=sudo
    $sudo apt-get update -q && DEBIAN_FRONTEND=noninteractive $sudo apt-get install -y -q --no-install-recommends $missing
}

# configure FOLDER [cmake options]
configure() {
    local folder=$1
    shift
    cmake -S . -B "$folder" -G Ninja -DCMAKE_C_COMPILER=clang-19 -DCMAKE_CXX_COMPILER=clang++-19 \
        -DCMAKE_C_COMPILER_LAUNCHER=ccache -DCMAKE_CXX_COMPILER_LAUNCHER=ccache "$@"
}
