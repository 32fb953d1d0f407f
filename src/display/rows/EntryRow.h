#pragma once

#include <functional>

#include "XDCommon/XD.h"
#include "display/rows/XDisplayMockTextEntry.h"

// A line of a form: its label, and the text that a tap edits.
class EntryRow final : public XD {
public:
    static constexpr double height = 35, valueLeft = 110;
    struct Options {
        Required<double> maxWidth;
        std::string id;  // a test taps it as "#EMAIL"
        std::string label, value{};
        bool isRequired = false;
        std::function<void()> edit;
    };
    explicit EntryRow(const Options&);
    // The label alone, for another kind of row.
    static ui::NodeRef newLabel(const std::string&, double middle);

    Ptr<XDisplayMockTextEntry> entry;
};
