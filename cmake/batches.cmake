# Most of the time to compile a file goes into its headers, so up to ten files of a folder are compiled together.
# Their file-local names must differ. With BATCHES=OFF, as `./test includes` builds it, each is compiled alone.
option(BATCHES "Compile the files of a room together" ON)
if(BATCHES)
    add_compile_options(-Wno-subobject-linkage)  # the compiler takes the files of a batch for headers
endif()

# batched(RESULT FILE...): the sources to compile instead of these files. A batch includes its files by their paths
# from the project's root. CMake's own unity build would use full paths, and two checkouts could not share the
# compiler cache.
function(batched result)
    set(files ${ARGN})
    list(FILTER files INCLUDE REGEX "\\.cpp$")
    if(NOT BATCHES)
        set(${result} ${files} PARENT_SCOPE)
        return()
    endif()

    foreach(file ${files})
        file(RELATIVE_PATH file ${CMAKE_SOURCE_DIR} ${file})
        cmake_path(GET file PARENT_PATH room)
        string(REPLACE "/" "." room ${room})
        list(APPEND rooms ${room})
        list(APPEND in_${room} ${file})
    endforeach()
    list(REMOVE_DUPLICATES rooms)

    foreach(room ${rooms})
        list(LENGTH in_${room} count)
        math(EXPR last "${count} - 1")
        foreach(first RANGE 0 ${last} 10)
            list(SUBLIST in_${room} ${first} 10 lines)
            list(TRANSFORM lines REPLACE "^[^/]+/(.+)" "#include \"\\1\"\n")
            list(JOIN lines "" text)
            set(batch ${CMAKE_BINARY_DIR}/batches/${room}.${first}.cpp)
            file(CONFIGURE OUTPUT ${batch} CONTENT "${text}")
            list(APPEND batches ${batch})
        endforeach()
    endforeach()
    set(${result} ${batches} PARENT_SCOPE)
endfunction()

# precompiled(NAME USES ... HEADERS ...): headers that are compiled once for all targets that `use_precompiled` them.
# Keep them few: all of QtWidgets, or the JSON library, costs each file more time than it saves.
function(precompiled name)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "" "USES;HEADERS")
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/batches/empty.cpp CONTENT "")
    add_library(${name}-headers OBJECT ${CMAKE_BINARY_DIR}/batches/empty.cpp)
    target_link_libraries(${name}-headers PRIVATE ${arg_USES})
    target_precompile_headers(${name}-headers PRIVATE
        <algorithm> <functional> <map> <memory> <optional> <string> <utility> <vector> ${arg_HEADERS})
endfunction()

function(use_precompiled target name)
    target_precompile_headers(${target} REUSE_FROM ${name}-headers)
    # A program is otherwise compiled with other options than a library, and the compiler refuses the headers.
    set_target_properties(${target} PROPERTIES DEFINE_SYMBOL "")
    target_compile_options(${target} PRIVATE -fPIC)
endfunction()
