/*
 * Gives picture tests a running app, an album outside its storage, counts of stored files and
 * rows, and a way to let writes fail.
 */
#pragma once

#include <gmock/gmock.h>
#include <sys/resource.h>

#include <QImage>
#include <csignal>

#include "data/XLogicDatabase.h"
#include "journal/pictures/utilsMedia.h"
#include "support/OnScreen.h"
#include "support/TemporaryFolder.h"

// The app on a screen of 320 by 480, with a folder of photos outside it.
struct Photographer : testing::Test, OnScreen {
    std::string outside(const char* name) const { return album.path / name; }

    static std::vector<std::string> files() { return utilsFile::list({"pictures", Folder::Documents}); }
    static int rows() { return *db().first<int>("SELECT count(*) FROM media"); }
    static QImage pixelsOf(const File& file) { return QImage(utilsFile::path(file).c_str()); }

    static void withRoomFor(rlim_t bytes, const std::function<void()>& act) {  // for any single file
        // A write past the limit raises SIGXFSZ, which would end the process; ignored, it makes
        // the write fail with an error. Just the soft limit is lowered, so it can be raised again.
        std::signal(SIGXFSZ, SIG_IGN);
        rlimit usual;
        getrlimit(RLIMIT_FSIZE, &usual);
        const rlimit full{bytes, usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
        act();
        setrlimit(RLIMIT_FSIZE, &usual);
    }

    TemporaryFolder album;
    Scope owner;
};
