# Joins neighbouring sources into chunks, each compiled as one file: most of a compiler's time goes to headers and
# templates that neighbours share.
#
# A chunk holds 5 to 12 sources. It ends after a name whose checksum says so, and bears the name of its first source:
# a new source changes the chunk that it joins, and those behind it stay as they were.
option(CHUNKS "Compile neighbouring sources as one" ON)

function(join_chunks result)
    if(NOT CHUNKS)
        set(${result} ${ARGN} PARENT_SCOPE)
        return()
    endif()
    set(chunks "")
    set(size 0)
    foreach(source ${ARGN})
        file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
        if(size EQUAL 0)
            set(chunk ${CMAKE_BINARY_DIR}/chunks/${path})
            list(APPEND chunks ${chunk})
            set(includes_${chunk} "")
        endif()
        string(APPEND includes_${chunk} "#include \"${path}\"\n")
        math(EXPR size "${size} + 1")
        string(MD5 sum ${path})
        if(size EQUAL 12 OR (size GREATER_EQUAL 5 AND sum MATCHES "[0-3]$"))
            set(size 0)
        endif()
    endforeach()
    foreach(chunk ${chunks})
        file(CONFIGURE OUTPUT ${chunk} CONTENT "${includes_${chunk}}")
    endforeach()
    set(${result} ${chunks} PARENT_SCOPE)
endfunction()
