#!/usr/bin/env bash
# Feeds every decoder with damaged data, under the sanitizers: for 5 seconds always by the same chances, or for as many seconds as it
# is told by new ones. Inputs that open new ways are kept in the build folder; one that breaks a decoder is printed and belongs into
# tests/fuzz/corpus.
set -euo pipefail
cd "$(dirname "$0")/.."
source scripts/prepare.sh
export SECONDS_EACH=${1:-5} SEED=${1:+0}

build sanitize fuzzers

run_one() {
    local target=$1 name found
    name=$(basename "$target")
    found=build/sanitize/found/$name
    mkdir -p "$found"
    if "$target" -seed="${SEED:-1}" -max_total_time="$SECONDS_EACH" -timeout=30 -artifact_prefix="build/sanitize/found/$name-" \
        "$found" "tests/fuzz/corpus/$name" >"$found.log" 2>&1; then
        echo "$name: $(grep -c '' <(ls "$found")) inputs, no fault"
    else
        tail -n 60 "$found.log"
        echo "$name: FAILED, see $found.log"
        return 1
    fi
}
export -f run_one

find build/sanitize/tests/fuzz -maxdepth 1 -name '*Fuzz' -print0 | sort -z | xargs -0 -P 4 -I {} bash -c 'run_one {}'
