#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/dialogs/choices/ChoiceRows.h"

namespace display {

// The base of the dialogs with rows of choices. More than ten rows always scroll, since a small screen might
// not hold them.
class ChoiceDialog : public XDisplayBlockingDialog {
public:
    enum Form { plain, scrolling };

protected:
    ChoiceDialog(const auto& options, Form form, auto answer)
        : XDisplayBlockingDialog(question(options, heightOf(form, options.choices.size()), answer)),
          scrolls_(scrolls(form, options.choices.size())) {}

    using MakeRows = std::function<Ptr<ChoiceRows>(ChoiceRows::Look)>;
    void addRadios(const MakeRows&);
    void addCheckboxes(const MakeRows&);
    void addLine(const std::string&);  // in place of the first row, when there is none

    Ptr<ChoiceRows> rows_;

private:
    static bool scrolls(Form form, std::size_t rows) { return form == scrolling || rows > 10; }
    static double heightOf(Form, std::size_t rows);
    void addPlainRows(const MakeRows&);
    Ptr<ui::ScrollView> addScrollView(XD& content, double top, ui::Point firstRow);

    bool scrolls_;
};

}  // namespace display
