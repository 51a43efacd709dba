#!/bin/bash
# Runs a compiler through ccache so that what one clone has compiled is found again from any other on this machine.
export CCACHE_BASEDIR=${0%/cmake/*} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
export CCACHE_SLOPPINESS=locale,pch_defines,time_macros,include_file_mtime,include_file_ctime

[[ " $* " == *" -emit-pch "* ]] || exec ccache "$@"

# A precompiled header holds the path of its clone. ccache compares the checksum beside it instead, which we take
# from the headers that went in.
"$@" || exit
while (($# > 1)); do
    [[ $1 == -MF ]] && list=$2
    [[ $1 == -o ]] && header=$2
    shift
done
sed '1s/^[^:]*://; s/\\$//; s/\\ /\x1/g' "$list" | tr -s ' ' '\n' | tr '\1' ' ' | grep -v -e '/cmake_pch\.hxx' -e '^$' |
    xargs -d '\n' cat | sha256sum > "$header.sum"
