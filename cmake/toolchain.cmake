# Language level, warnings, sanitizers and the tools that keep builds fast.

option(BRIMHOLD_SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/bin)

# Options records name only the members that differ from their defaults.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers)
# The optimised build is the one that is played.
add_compile_options("$<$<NOT:$<CONFIG:Debug>>:-U_FORTIFY_SOURCE;-D_FORTIFY_SOURCE=2;-fstack-protector-strong>")
# Stats are rounded up from products, so a fused multiply-add would change them by one. Plain x86-64
# has no such instruction.
if(NOT CMAKE_SYSTEM_PROCESSOR STREQUAL "x86_64")
    add_compile_options(-ffp-contract=off)
endif()

if(BRIMHOLD_SANITIZE)
    add_compile_options(-fsanitize=address,undefined,float-cast-overflow -fno-sanitize-recover=all
                        -fno-omit-frame-pointer -D_GLIBCXX_ASSERTIONS)
    add_link_options(-fsanitize=address,undefined)
    add_library(brimhold_keep_loaded OBJECT ${PROJECT_SOURCE_DIR}/tests/keep_libraries_loaded.cpp)
    link_libraries(brimhold_keep_loaded)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # The sloppiness lets ccache store files that are compiled with the precompiled header. Comments
    # must count, because g++ knows the headers inside it by their exact text. A header that changes
    # while it is being compiled must not be stored either, so its time is never ignored.
    set(CMAKE_CXX_COMPILER_LAUNCHER
        env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1 CCACHE_COMMENTS=1
        CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(fmt REQUIRED)
