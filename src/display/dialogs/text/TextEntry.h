#pragma once

#include <functional>

#include "XDCommon/XD.h"
#include "platform/widgets.h"

// A text input on a grey backing, which says so when there is no room for what is typed. Its origin is its
// top-left corner.
class TextEntry final : public XD {
public:
    enum Kind { line, clearableLine, lines };
    struct Options {
        Required<double> width;
        Kind kind = clearableLine;
        std::string text{};
        bool isProposal = false;                 // the text gives way to what is typed
        std::optional<std::size_t> maxLength{};  // in bytes
        ui::Keyboard inputType = ui::Keyboard::Default;
        std::function<void()> onReturn{};                    // in place of the way to the next one, or of OK
        std::function<void()> onBegan{}, onEnded{};          // of editing
        std::function<void(const std::string&)> onChange{};  // by the archer: all that it holds
        ui::Color backing = "GRAY";
    };
    explicit TextEntry(const Options&);

    std::string getText() const;  // without white space at its ends
    void setText(const std::string& text) { input_->text(text); }
    void focus() { input_->focus(); }

private:
    std::string admit(const std::string& coming, const std::string& rest) const;

    Options options_;
    Ptr<ui::Input> input_;
};
