# Writes the two lists from which the game knows its own files, as src/app/resource/FileListManager.h reads them:
#
#     cmake -D ASSETS=assets -P cmake/FileLists.cmake
#
# "Local" names every file that is loaded by its address, "Total" those below Scene/, which come and go with the scenes.
# What lies below AssetBundles/ has the same addresses and is only in the second one.
cmake_minimum_required(VERSION 3.25)

cmake_path(ABSOLUTE_PATH ASSETS)

include(${CMAKE_CURRENT_LIST_DIR}/Patterns.cmake)
as_pattern(place ${ASSETS})
file(GLOB_RECURSE files RELATIVE ${ASSETS} ${place}/*)
list(FILTER files EXCLUDE REGEX "^Xml/FileList|^Sound/Instruments")

set(local "")
set(total "")
foreach(file ${files})
    cmake_path(REMOVE_EXTENSION file LAST_ONLY OUTPUT_VARIABLE path)
    cmake_path(GET file EXTENSION LAST_ONLY ending)
    cmake_path(GET file PARENT_PATH folder)

    if(ending STREQUAL ".svg")
        set(ending ".prefab")  # an atlas
    elseif(ending STREQUAL ".png" AND EXISTS ${ASSETS}/${folder}.svg)
        continue()  # a picture in place of one that the atlas draws
    elseif(ending STREQUAL ".yaml" AND file MATCHES "^Sound/")
        set(ending ".ogg")  # a recipe in place of a recording
    elseif(ending STREQUAL ".yaml")
        file(STRINGS ${ASSETS}/${file} parts REGEX "^(name|use|components|children):" LIMIT_COUNT 1)
        if(NOT parts)
            continue()  # no template: an animator, or something else that only others name
        endif()
        set(ending ".prefab")
    endif()

    set(is_local ON)
    if(path MATCHES "^AssetBundles/(.+)")
        set(path ${CMAKE_MATCH_1})
        set(is_local OFF)
    endif()
    string(REPLACE "&" "&amp;" path "${path}")
    set(entry "  <File path=\"${path}\" ext=\"${ending}\"/>\n")
    if(is_local)
        string(APPEND local "${entry}")
    endif()
    if(path MATCHES "^Scene/")
        string(APPEND total "${entry}")
    endif()
endforeach()

foreach(list Local Total)
    string(TOLOWER ${list} entries)
    set(new "<Files>\n${${entries}}</Files>\n")
    set(place ${ASSETS}/Xml/FileListAndroid${list}.xml)
    set(old "")
    if(EXISTS ${place})
        file(READ ${place} old)
    endif()
    if(NOT new STREQUAL old)
        file(WRITE ${place} "${new}")
    endif()
endforeach()
