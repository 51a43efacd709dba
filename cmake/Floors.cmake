# Names every include that leads to a room above, and ends with an error if there is one:
#
#     cmake -D SOURCES=src -P cmake/Floors.cmake
#
# The floors, from the ground up. All folders that are not named here are features and share one floor between "ui" and
# "game": of each other they use only what stands in the folder itself, not in folders inside it.
cmake_minimum_required(VERSION 3.25)

set(floors engine core net data app ui FEATURES game)
# Includes that may point up, as "file > header", each with its reason in a comment.
set(exceptions)

cmake_path(ABSOLUTE_PATH SOURCES)
set(wrong 0)
include(${CMAKE_CURRENT_LIST_DIR}/Patterns.cmake)
as_pattern(place ${SOURCES})
file(GLOB_RECURSE files RELATIVE ${SOURCES} ${place}/*.h ${place}/*.cpp)
foreach(file ${files})
    string(REGEX MATCH "^[^/]+" room ${file})
    list(FIND floors ${room} floor)
    if(floor EQUAL -1)
        list(FIND floors FEATURES floor)
    endif()

    file(STRINGS ${SOURCES}/${file} includes REGEX "^#include \"[^\"]+/")
    foreach(line ${includes})
        string(REGEX REPLACE "^#include \"([^\"]+)\".*" "\\1" header ${line})
        if(NOT header MATCHES "^([^/]+)/" OR NOT EXISTS ${SOURCES}/${header})
            continue()  # beside the file, or of another tree
        endif()
        set(other ${CMAKE_MATCH_1})
        list(FIND floors ${other} other_floor)
        set(is_feature OFF)
        if(other_floor EQUAL -1)
            list(FIND floors FEATURES other_floor)
            set(is_feature ON)
        endif()

        set(fault "")
        if(other_floor GREATER floor)
            set(fault "points up")
        elseif(is_feature AND NOT other STREQUAL room AND header MATCHES "^[^/]+/[^/]+/" AND NOT room STREQUAL game)
            set(fault "leads inside another feature")
        endif()
        if(fault AND NOT "${file} > ${header}" IN_LIST exceptions)
            message("src/${file}: ${header} ${fault}")
            math(EXPR wrong "${wrong} + 1")
        endif()
    endforeach()
endforeach()

if(wrong)
    message(FATAL_ERROR "${wrong} includes do not keep to the floors, see docs/architecture.md")
endif()
