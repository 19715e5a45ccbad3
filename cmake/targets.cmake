# The few kinds of target that the project has. Every one takes all the sources of its folder.

# Nearly every file includes these headers; compiling them once halves the time of a build.
file(CONFIGURE OUTPUT ${PROJECT_BINARY_DIR}/precompiled.cpp CONTENT "")
add_library(brimhold_precompiled OBJECT ${PROJECT_BINARY_DIR}/precompiled.cpp)
target_link_libraries(brimhold_precompiled PRIVATE fmt::fmt)
target_precompile_headers(brimhold_precompiled PRIVATE
    <algorithm> <array> <chrono> <cmath> <cstdint> <filesystem> <functional> <map> <memory>
    <optional> <set> <span> <string> <string_view> <unordered_map> <variant> <vector> <fmt/core.h>)

# Sets `result` to the .cpp files below `folder`, without a program's main.cpp.
function(brimhold_sources result folder)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    set(${result} ${sources} PARENT_SCOPE)
endfunction()

# brimhold_library(NAME [FOLDER dir] [USES targets...] [PRIVATE targets...] [HOT])
#
# Makes the static library brimhold_NAME. USES are the libraries that its headers include.
# A HOT library is optimised in every kind of build, because all the others wait for it.
function(brimhold_library name)
    cmake_parse_arguments(arg "HOT" "FOLDER" "USES;PRIVATE" ${ARGN})
    if(NOT arg_FOLDER)
        set(arg_FOLDER ${CMAKE_CURRENT_SOURCE_DIR})
    endif()
    brimhold_sources(sources ${arg_FOLDER})
    add_library(brimhold_${name} STATIC ${sources} ${PROJECT_BINARY_DIR}/precompiled.cpp)
    target_include_directories(brimhold_${name} PUBLIC ${PROJECT_SOURCE_DIR}/src
                                                       ${PROJECT_SOURCE_DIR})
    target_link_libraries(brimhold_${name} PUBLIC fmt::fmt ${arg_USES} PRIVATE ${arg_PRIVATE})
    if(arg_HOT)
        target_compile_options(brimhold_${name} PRIVATE $<$<CONFIG:Debug>:-O1>)
    else()
        target_precompile_headers(brimhold_${name} REUSE_FROM brimhold_precompiled)
    endif()
endfunction()
