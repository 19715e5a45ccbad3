# The few kinds of target that the project has. Every one takes all the sources of its folder.

file(CONFIGURE OUTPUT ${PROJECT_BINARY_DIR}/precompiled.cpp CONTENT "")

# brimhold_precompile(NAME [HEADERS headers...] [USES targets...])
#
# Compiles once what nearly every file of some kind includes, which halves the time of a build.
function(brimhold_precompile name)
    cmake_parse_arguments(arg "" "" "HEADERS;USES" ${ARGN})
    add_library(precompiled_${name} OBJECT ${PROJECT_BINARY_DIR}/precompiled.cpp)
    target_include_directories(precompiled_${name} PRIVATE ${PROJECT_SOURCE_DIR}/src
                                                           ${PROJECT_SOURCE_DIR})
    target_link_libraries(precompiled_${name} PRIVATE fmt::fmt ${arg_USES})
    target_precompile_headers(precompiled_${name} PRIVATE
        <algorithm> <array> <chrono> <cmath> <cstdint> <filesystem> <functional> <map> <memory>
        <optional> <set> <span> <string> <string_view> <unordered_map> <variant> <vector>
        <fmt/core.h> ${arg_HEADERS})
    if(CCACHE)
        set_target_properties(precompiled_${name} PROPERTIES CXX_COMPILER_LAUNCHER
            "${PROJECT_SOURCE_DIR}/cmake/compile_afresh.sh;${CMAKE_CXX_COMPILER_LAUNCHER}")
    endif()
endfunction()

brimhold_precompile(standard)
brimhold_precompile(screens HEADERS <shell/page.h> <shell/toolkit/widget.h>)

# Sets `result` to the .cpp files below `folder`, without a program's main.cpp.
function(brimhold_sources result folder)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    set(${result} ${sources} PARENT_SCOPE)
endfunction()

# brimhold_library(NAME [FOLDER dir] [USES targets...] [PRIVATE targets...]
#                  [PRECOMPILED name | HOT])
#
# Makes the static library brimhold_NAME. USES are the libraries that its headers include.
# A HOT library is optimised in every kind of build, because all the others wait for it.
function(brimhold_library name)
    cmake_parse_arguments(arg "HOT" "FOLDER;PRECOMPILED" "USES;PRIVATE" ${ARGN})
    if(NOT arg_FOLDER)
        set(arg_FOLDER ${CMAKE_CURRENT_SOURCE_DIR})
    endif()
    if(NOT arg_PRECOMPILED)
        set(arg_PRECOMPILED standard)
    endif()
    brimhold_sources(sources ${arg_FOLDER})
    add_library(brimhold_${name} STATIC ${sources} ${PROJECT_BINARY_DIR}/precompiled.cpp)
    target_include_directories(brimhold_${name} PUBLIC ${PROJECT_SOURCE_DIR}/src
                                                       ${PROJECT_SOURCE_DIR})
    target_link_libraries(brimhold_${name} PUBLIC fmt::fmt ${arg_USES} PRIVATE ${arg_PRIVATE})
    if(arg_HOT)
        target_compile_options(brimhold_${name} PRIVATE $<$<CONFIG:Debug>:-O1>)
    else()
        target_precompile_headers(brimhold_${name} REUSE_FROM precompiled_${arg_PRECOMPILED})
    endif()
endfunction()
