# `cmake --install build/release --prefix DIR`: the program with all that it opens, and an entry in the desktop's menu
# for each edition. The program finds the rest from where it stands, so DIR may be anywhere.
install(TARGETS archer RUNTIME DESTINATION bin)
install(TARGETS archer-media LIBRARY DESTINATION lib/archer)
install(DIRECTORY ${CMAKE_SOURCE_DIR}/resources DESTINATION share/archer PATTERN buildSettings.json EXCLUDE)
install(DIRECTORY ${RESOURCES}/archer ${RESOURCES}/coach DESTINATION share/archer/resources)  # the first databases
install(FILES ${BUILD_SETTINGS} DESTINATION share/archer/resources RENAME buildSettings.json)

foreach(edition archer archer-coach)
    install(FILES ${CMAKE_SOURCE_DIR}/resources/icons/${edition}.svg DESTINATION share/icons/hicolor/scalable/apps)
    install(CODE "configure_file(${CMAKE_SOURCE_DIR}/cmake/${edition}.desktop
        \$ENV{DESTDIR}\${CMAKE_INSTALL_PREFIX}/share/applications/${edition}.desktop @ONLY)")
endforeach()
