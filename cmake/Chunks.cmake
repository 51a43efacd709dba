# Joins neighbouring sources into chunks, each compiled as one file: a compiler spends most of its time on headers and
# templates that neighbours share. So what a source keeps to itself (static, or in an anonymous namespace) needs a name
# that no other source of its room has.
#
# A chunk holds 4 to 8 sources. It ends after a name whose checksum says so, and bears the name of its first one: a new
# source changes the chunk that it joins, and mostly none of those behind it.
set(ALONE "" CACHE STRING "Which sources are compiled by themselves, as a regular expression; . for all")

function(join_chunks result)
    set(units "")
    set(chunks "")
    set(size 0)
    foreach(source ${ARGN})
        file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
        if(size EQUAL 0)
            set(chunk ${CMAKE_BINARY_DIR}/chunks/${path})
            set(text_${chunk} "")
            list(APPEND chunks ${chunk})
        endif()
        if(ALONE AND path MATCHES "${ALONE}")
            list(APPEND units ${source})
        else()
            string(APPEND text_${chunk} "#include \"${path}\"\n")
        endif()
        math(EXPR size "${size} + 1")
        string(MD5 sum ${path})
        if(size EQUAL 8 OR (size GREATER_EQUAL 4 AND sum MATCHES "[0-5]$"))
            set(size 0)
        endif()
    endforeach()
    foreach(chunk ${chunks})
        if(text_${chunk})
            file(CONFIGURE OUTPUT ${chunk} CONTENT "${text_${chunk}}")
            list(APPEND units ${chunk})
        endif()
    endforeach()
    set(${result} ${units} PARENT_SCOPE)
endfunction()
