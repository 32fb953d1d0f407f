#pragma once

#include "display/XDisplayItem.h"

// A row with an archer's name and status. The rows alternate between two shades.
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
