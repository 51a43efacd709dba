# A room is a folder of sources and becomes one object library, so that components which are only named
# in template files are linked too.
set(ROOMS "" CACHE INTERNAL "")
set(BUSY "^(engine|core|server)$")  # rooms that are worth all optimisation

function(add_room name folder)
    as_pattern(place ${CMAKE_SOURCE_DIR}/${folder})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${place}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    join_chunks(sources ${sources})
    add_library(${name} OBJECT ${sources})
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} PUBLIC dependencies)
    # Elsewhere the game mostly waits: that takes longer to compile than to run.
    if(NOT name MATCHES "${BUSY}")
        target_compile_options(${name} PRIVATE $<IF:$<BOOL:${SANITIZE}>,-O0,-O1>)
    endif()
    # A room without precompiled headers of its own takes those of the one before it.
    if(EXISTS ${CMAKE_SOURCE_DIR}/${folder}/Precompiled.h)
        target_precompile_headers(${name} PRIVATE ${CMAKE_SOURCE_DIR}/${folder}/Precompiled.h)
        set(PRECOMPILED ${name} CACHE INTERNAL "")
    else()
        target_precompile_headers(${name} REUSE_FROM ${PRECOMPILED})
    endif()
    set(ROOMS ${ROOMS} ${name} CACHE INTERNAL "")
endfunction()

# Links a program with every room.
function(link_rooms program)
    target_link_libraries(${program} PRIVATE ${ROOMS})
endfunction()
