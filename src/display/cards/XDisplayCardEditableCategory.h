/*
 * Declares a table card whose name can be edited in place and which reports each new name to its
 * owner.
 */
#pragma once

#include "XDCommon/texts/XDText.h"
#include "display/cards/XDisplayCardAbstract.h"

// A name that a tap lets the archer change.
class XDisplayCardEditableCategory final : public XDisplayCardAbstract {
public:
    struct Options {
        Required<double> width, height;
        std::string name{};
        // May be empty; then only the label changes.
        std::function<void(const std::string& name)> onChange{};
    };
    explicit XDisplayCardEditableCategory(const Options&);

private:
    void edit();

    std::function<void(const std::string&)> onChange_;
    Ptr<XDText> nameTxt_;
};
