#!/bin/sh
# Runs the tests of the content tool.
cd "$(dirname "$0")/tests" && exec /usr/bin/python3 -B -m unittest "$@"
