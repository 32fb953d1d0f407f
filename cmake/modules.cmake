# module(NAME USES ... INSIDE ... PRECOMPILED ... EXCEPT ...): the library of the folder NAME, with all sources in it
# and its subfolders except those after EXCEPT. INSIDE names libraries that modules above must not see, PRECOMPILED
# the precompiled headers that replace the standard ones.
function(module name)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "PRECOMPILED" "USES;INSIDE;EXCEPT")
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp)
    list(TRANSFORM arg_EXCEPT PREPEND ${CMAKE_CURRENT_SOURCE_DIR}/)
    list(REMOVE_ITEM sources ${arg_EXCEPT})
    batched(sources ${sources})
    add_library(${name} STATIC ${sources})
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src)
    target_link_libraries(${name} PUBLIC ${arg_USES} PRIVATE ${arg_INSIDE})
    if(NOT arg_PRECOMPILED)
        set(arg_PRECOMPILED standard)
    endif()
    use_precompiled(${name} ${arg_PRECOMPILED})
endfunction()

# tests_of(NAME USES ...): the test program of a module, from the folder NAME and its subfolders. Each test runs in a
# process of its own.
function(tests_of name)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "" "USES")
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${name}/*.cpp)
    if(NOT sources)
        return()  # no tests yet
    endif()
    batched(sources ${sources})
    list(TRANSFORM arg_USES REPLACE "^program$" support)
    add_executable(test-${name} ${sources})
    target_link_libraries(test-${name} PRIVATE ${arg_USES} GTest::gmock_main)
    use_precompiled(test-${name} test)
    add_dependencies(test-${name} seeds)
    add_dependencies(tests test-${name})
    gtest_discover_tests(test-${name} TEST_PREFIX ${name}. DISCOVERY_MODE PRE_TEST
        DISCOVERY_TIMEOUT 60 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})  # a busy machine lists its tests slowly
endfunction()
