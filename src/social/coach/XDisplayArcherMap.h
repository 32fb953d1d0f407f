#pragma once

#include "display/XDisplayItem.h"

// A row with an archer and how things stand with them. From one to the next the rows change their shade.
class XDisplayArcherMap final : public XDisplayItem {
public:
    struct Options {
        Required<std::string> archer, status;
    };
    explicit XDisplayArcherMap(const Options&);

    ui::Size measure() const override;

private:
    void addPair(const std::string& label, const std::string& value, double y);
};
