# `cmake --install build/release --prefix DIR` installs the program with all files that it needs, and an entry for
# each edition in the desktop's menu. The program finds its files relative to itself, so DIR may be any folder.
# Nothing is put into `share/archer`: below ~/.local, that folder has the archer's own data.
install(TARGETS archer RUNTIME DESTINATION bin)
install(TARGETS archer-media archer-net LIBRARY DESTINATION lib/archer)
install(DIRECTORY ${CMAKE_SOURCE_DIR}/resources DESTINATION lib/archer PATTERN buildSettings.json EXCLUDE)
install(DIRECTORY ${RESOURCES}/archer ${RESOURCES}/coach DESTINATION lib/archer/resources)  # the first databases
install(FILES ${BUILD_SETTINGS} DESTINATION lib/archer/resources RENAME buildSettings.json)

foreach(entry archer archer-coach)
    install(FILES ${CMAKE_SOURCE_DIR}/resources/icons/${entry}.svg DESTINATION share/icons/hicolor/scalable/apps)
    # The entry contains the prefix, which is only known now. `file(INSTALL)` also lists it in the manifest.
    set(made ${CMAKE_BINARY_DIR}/${entry}.desktop)
    install(CODE "configure_file(\"${CMAKE_SOURCE_DIR}/cmake/${entry}.desktop\" \"${made}\" @ONLY)
        file(INSTALL \"${made}\" DESTINATION \"\${CMAKE_INSTALL_PREFIX}/share/applications\")")
endforeach()
