# The folder `resources` next to the programs: links to the files that are shipped unchanged, and files that the build
# makes.
set(RESOURCES ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/resources)
set(BUILD_SETTINGS ${CMAKE_SOURCE_DIR}/resources/buildSettings.json CACHE FILEPATH
    "The addresses and keys of this build; those in the repository are placeholders")

if(IS_SYMLINK ${RESOURCES})
    file(REMOVE ${RESOURCES})
endif()
file(MAKE_DIRECTORY ${RESOURCES})
file(GLOB shipped RELATIVE ${CMAKE_SOURCE_DIR}/resources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/resources/*)
foreach(name ${shipped})
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/resources/${name} ${RESOURCES}/${name} SYMBOLIC)
endforeach()
file(CREATE_LINK ${BUILD_SETTINGS} ${RESOURCES}/buildSettings.json SYMBOLIC)
