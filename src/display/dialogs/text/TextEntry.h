#pragma once

#include <functional>

#include "XDCommon/XD.h"
#include "platform/widgets.h"

// A text input on a grey backing, which says so when it cuts what is typed. Its origin is its top-left
// corner.
class TextEntry final : public XD {
public:
    enum Kind { line, clearableLine, lines };
    struct Options {
        Required<double> width;
        Kind kind = clearableLine;
        std::string text{};
        std::optional<std::size_t> maxLength{};  // in bytes
        ui::Keyboard inputType = ui::Keyboard::Default;
        std::function<void()>
            onReturn{};  // after the keyboard has gone; with it, `lines` takes no line breaks
    };
    explicit TextEntry(const Options&);

    std::string getText() const;              // without white space at its ends
    std::optional<double> getNumber() const;  // with a decimal point or comma; none: it holds no number
    void focus() { input_->focus(); }

private:
    void keepWithin(std::size_t maxLength);

    Ptr<ui::Input> input_;
};
