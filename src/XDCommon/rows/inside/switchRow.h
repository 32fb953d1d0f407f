#pragma once

#include "XDCommon/Box.h"
#include "platform/screen.h"

// What the rows of check boxes and of radios have in common.
namespace switchRow {

inline ui::NodeRef icon(const std::string& path) {  // level with the switch
    return ui::image({.file = {path}, .at = {0, 16, ui::Left}, .size = ui::Size{26, 26}});
}

inline double titleWidth(const Box& row) {  // if it has no icon
    return row.maxWidth.value_or(ui::screen().width) - 40;
}

}  // namespace switchRow
