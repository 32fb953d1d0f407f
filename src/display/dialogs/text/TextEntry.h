#pragma once

#include <functional>

#include "XDCommon/XD.h"
#include "platform/widgets.h"

// A text input on a grey plate. It warns when the text becomes longer than allowed. Its origin is its
// top-left corner.
class TextEntry final : public XD {
public:
    enum Kind { line, clearableLine, lines };
    struct Options {
        Required<double> width;
        Kind kind = clearableLine;
        std::string text{};
        std::string purpose{};                   // is read in it while it is empty
        bool isProposal = false;                 // the text gives way to what is typed
        std::optional<std::size_t> maxLength{};  // in bytes
        ui::Keyboard inputType = ui::Keyboard::Default;
        std::function<void()> onReturn{};                    // else Return leads to the next input, or to OK
        std::function<void()> onBegan{}, onEnded{};          // of editing
        std::function<void(const std::string&)> onChange{};  // gets the whole text when the archer changes it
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
