# Every library of the game as one interface target: all are Debian packages.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
pkg_check_modules(PACKAGES REQUIRED IMPORTED_TARGET
    sdl2 librsvg-2.0 pangocairo cairo openal sndfile libcurl libcrypto libssl zlib
    simdjson yaml-cpp pugixml icu-uc icu-i18n fmt sqlite3 cpp-httplib)

add_library(dependencies INTERFACE)
target_link_libraries(dependencies INTERFACE PkgConfig::PACKAGES Threads::Threads)
target_compile_definitions(dependencies INTERFACE GLM_ENABLE_EXPERIMENTAL)
