#pragma once

class QEvent;

namespace ui {

// Brings a key or input-method event to whoever it is for: the text that has the keyboard, or the first that
// can have it; else Escape is the program's "back". An alert swallows all of them; Return is its first
// button, Escape its refusal or only one. False: nobody took it.
bool deliverKey(QEvent&);

}  // namespace ui
