#!/bin/sh
# Runs the tests of the content: of the tool and the pictures, of the sound and of the models.
cd "$(dirname "$0")" || exit
for folder in tests sound/tests models/tests; do
    (cd "$folder" && /usr/bin/python3 -B -m unittest "$@") || exit
done
