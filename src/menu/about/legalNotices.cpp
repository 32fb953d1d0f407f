#include "menu/about/legalNotices.h"

#include "base/tr.h"

// As the copyright files of the packages and the licences beside the fonts say. A new library needs a row.
std::vector<menu::LegalNotice> menu::legalNotices() {
    return {
        {"Qt", "The Qt Company Ltd.", "GNU LGPL 3"},
        {"SQLite", "D. Richard Hipp", tr("about_publicDomain")},
        {"JSON for Modern C++", "Niels Lohmann, Florian Loitsch, Bjoern Hoehrmann", "MIT"},
        {"libzip", "Dieter Baron, Thomas Klausner", "BSD 3-Clause"},
        {"QtKeychain", "Frank Osterfeld, François Revol, Mathias Hasselmann", "BSD 2-Clause"},
        {"libsecret", "Collabora Ltd, Red Hat Inc, Stef Walter, Josh Davis", "GNU LGPL 2.1"},
        {"PulseAudio", "Lennart Poettering, Pierre Ossman", "GNU LGPL 2.1"},
        {"Liberation Sans", "Red Hat, Inc.", tr("about_licenceLiberation")},
        {"Material Design Icons", "Austin Andrews, Google", tr("about_licenceIcons")},
    };
}
