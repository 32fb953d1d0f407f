#pragma once

class QEvent;

namespace ui {

// The one text input that has the keyboard. Key and input-method events of the window go to it first.
struct TextFocus {
    virtual bool event(QEvent&) = 0;  // true: it was for the text
    virtual ~TextFocus() = default;
};
TextFocus* textFocus();  // nullptr: nobody has it
TextFocus* firstText();  // gives it to the first input that a finger can reach, if there is any

}  // namespace ui
