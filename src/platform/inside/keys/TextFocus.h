#pragma once

#include <string>

#include "platform/geometry.h"

class QEvent;

namespace ui {

// The one text input that has the keyboard. Key and input-method events of the window go to it first.
struct TextFocus {
    virtual bool event(QEvent&) = 0;  // true: it was for the text
    virtual bool hasUnsavedText() const = 0;
    virtual ~TextFocus() = default;
};
TextFocus* textFocus();  // nullptr: no text input has the keyboard

bool canTypeAt(Point);
void pasteSelected(Point);  // what is selected on the desktop, into the text that stands there

std::string textIn(const QEvent&);  // what a key or an input method writes; empty: nothing

}  // namespace ui
