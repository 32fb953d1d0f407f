#pragma once

#include <cstdlib>

#include "support/TemporaryFolder.h"

// A language that writes 1,82: "es_ES", for this process and those that it starts.
struct SpanishLocale {
    SpanishLocale() {
        if (std::system(("localedef -i es_ES -f ISO-8859-1 " + (folder.path / "es_ES").string()).c_str()) !=
            0)
            throw Error("localedef has made no locale");
        setenv("LOCPATH", folder.path.c_str(), 1);
    }
    TemporaryFolder folder;
};
