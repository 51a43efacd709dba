# Writes the lists from which the game knows its own files:
#
#     cmake -D ASSETS=assets -D TABLES=server/data -P cmake/FileLists.cmake
#
# "Local" names every file that is loaded by its address, "Total" those below Scene/, which come and go with the scenes:
# src/app/resource/FileListManager.h reads them. What lies below AssetBundles/ has the same addresses and is only in the
# second one. A table of the server names the files of machines and bonus games, which the lobby loads ahead.
cmake_minimum_required(VERSION 3.25)

cmake_path(ABSOLUTE_PATH ASSETS)
cmake_path(ABSOLUTE_PATH TABLES)

include(${CMAKE_CURRENT_LIST_DIR}/Patterns.cmake)
as_pattern(place ${ASSETS})
file(GLOB_RECURSE files RELATIVE ${ASSETS} ${place}/*)
list(FILTER files EXCLUDE REGEX "^Xml/FileList|^Sound/Instruments")

set(local "")
set(total "")
set(machines "")
set(bonus_games "")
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
    set(row ",\n{\"path\": \"${path}${ending}\"}")
    if(path MATCHES "^Scene/Casino2D[^/]")
        string(APPEND machines "${row}")
    elseif(path MATCHES "^Scene/BonusGame[^/]")
        string(APPEND bonus_games "${row}")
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

function(write_list place new)
    set(old "")
    if(EXISTS ${place})
        file(READ ${place} old)
    endif()
    if(NOT new STREQUAL old)
        file(WRITE ${place} "${new}")
    endif()
endfunction()

write_list(${ASSETS}/Xml/FileListAndroidLocal.xml "<Files>\n${local}</Files>\n")
write_list(${ASSETS}/Xml/FileListAndroidTotal.xml "<Files>\n${total}</Files>\n")
write_list(${TABLES}/preload/manualLoadPathListParam.json "[
{\"pathListID\": \"COMMON_FOR_GAME\", \"condType\": \"DEFAULT\"}${machines},
{\"pathListID\": \"COMMON_FOR_RODODIVI\", \"condType\": \"DEFAULT\"}${bonus_games}
]
")
