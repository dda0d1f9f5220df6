#!/bin/sh
# The packaged browser with the libraries and the Chinese font that a bare machine lacks.
here=$(dirname "$0")
export LD_LIBRARY_PATH="$here/unpacked/lib" FONTCONFIG_FILE="$here/fonts.conf"
exec "$here/unpacked/chromium" "$@"
