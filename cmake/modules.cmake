# module(NAME USES ... INSIDE ... HEADERS ... EXCEPT ...): the library of the folder NAME, with all sources in it and
# in its rooms but those after EXCEPT. INSIDE names libraries that nobody above gets to see, HEADERS what is compiled
# in advance beside the commonest standard headers. Keep these few: all of QtWidgets, or the JSON library, costs each
# file more time than it saves.
function(module name)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "" "USES;INSIDE;HEADERS;EXCEPT")
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp ${CMAKE_CURRENT_SOURCE_DIR}/*.h)
    list(TRANSFORM arg_EXCEPT PREPEND ${CMAKE_CURRENT_SOURCE_DIR}/)
    list(REMOVE_ITEM sources ${arg_EXCEPT})
    add_library(${name} STATIC ${sources})
    set_target_properties(${name} PROPERTIES LINKER_LANGUAGE CXX)
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src)
    target_link_libraries(${name} PUBLIC ${arg_USES} PRIVATE ${arg_INSIDE})
    target_precompile_headers(${name} PRIVATE
        <algorithm> <functional> <map> <memory> <optional> <string> <utility> <vector> ${arg_HEADERS})
endfunction()

# tests_of(NAME USES ...): the test program of a module, from the folder NAME and its rooms. Each test is a process.
function(tests_of name)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "" "USES")
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${name}/*.cpp)
    add_executable(test-${name} ${sources})
    target_link_libraries(test-${name} PRIVATE ${arg_USES} GTest::gmock_main)
    target_precompile_headers(test-${name} PRIVATE <gmock/gmock.h>)
    add_dependencies(test-${name} seeds)
    add_dependencies(tests test-${name})
    gtest_discover_tests(test-${name} TEST_PREFIX ${name}. DISCOVERY_MODE PRE_TEST
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
endfunction()
