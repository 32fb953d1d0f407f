#pragma once

#include <cstddef>

#include "XDCommon/styles.h"
#include "data/enums.h"

namespace journal {

// How the entries of one type are shown and edited. Their button, icon and texts come with the type itself.
struct EntryKind {
    enum Form { Note, Measurement, Exercise, Shots };  // of card and dialog; the first two take a picture

    XEnumLogEntryType type;
    Form form;
    CardStyle style;
    std::size_t maxTextLength;  // of the comment, in bytes
};

const EntryKind& kindOf(XEnumLogEntryType);

}  // namespace journal
