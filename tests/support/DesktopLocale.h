#pragma once

#include <cstdlib>

#include "support/TemporaryFolder.h"

// Makes a language known to this process and those that it starts: "es_ES" writes 1,82, and in "tr_TR" the
// small letter of "I" is none of the alphabet.
struct DesktopLocale {
    explicit DesktopLocale(const std::string& name) {
        const std::string charset = name == "tr_TR" ? "ISO-8859-9" : "ISO-8859-1";
        if (std::system(
                ("localedef -i " + name + " -f " + charset + ' ' + (folder.path / name).string()).c_str()) !=
            0)
            throw Error("localedef has made no locale");
        setenv("LOCPATH", folder.path.c_str(), 1);
    }
    TemporaryFolder folder;
};
