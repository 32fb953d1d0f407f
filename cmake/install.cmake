# `cmake --install build/release --prefix DIR`: the program with all that it opens, and an entry in the desktop's menu
# for each edition. The program finds the rest from where it stands, so DIR may be anywhere. Nothing goes into
# `share/archer`: below ~/.local that is the archer's own folder.
install(TARGETS archer RUNTIME DESTINATION bin)
install(TARGETS archer-media archer-net LIBRARY DESTINATION lib/archer)
install(DIRECTORY ${CMAKE_SOURCE_DIR}/resources DESTINATION lib/archer PATTERN buildSettings.json EXCLUDE)
install(DIRECTORY ${RESOURCES}/archer ${RESOURCES}/coach DESTINATION lib/archer/resources)  # the first databases
install(FILES ${BUILD_SETTINGS} DESTINATION lib/archer/resources RENAME buildSettings.json)

foreach(entry archer archer-coach)
    install(FILES ${CMAKE_SOURCE_DIR}/resources/icons/${entry}.svg DESTINATION share/icons/hicolor/scalable/apps)
    # The entry names the prefix, which is known only now. Installed like the rest, it stands in the manifest, too.
    set(made ${CMAKE_BINARY_DIR}/${entry}.desktop)
    install(CODE "configure_file(\"${CMAKE_SOURCE_DIR}/cmake/${entry}.desktop\" \"${made}\" @ONLY)
        file(INSTALL \"${made}\" DESTINATION \"\${CMAKE_INSTALL_PREFIX}/share/applications\")")
endforeach()
