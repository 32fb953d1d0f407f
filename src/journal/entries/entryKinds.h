#pragma once

#include <cstddef>

#include "XDCommon/styles.h"
#include "data/enums.h"

namespace journal {

// How the entries of one type are shown and edited. Their button, icon and texts belong to
// `XEnumLogEntryType`.
struct EntryKind {
    // The form of the card and the dialog; the first two have a picture.
    enum Form { Note, Measurement, Exercise, Shots };

    XEnumLogEntryType type;
    Form form;
    CardStyle style;
    std::size_t maxTextLength;  // of the comment, in bytes
};

const EntryKind& kindOf(XEnumLogEntryType);

}  // namespace journal
