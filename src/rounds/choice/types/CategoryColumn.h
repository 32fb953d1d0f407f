#pragma once

#include <functional>

#include "XDCommon/texts/XDText.h"

namespace rounds {

// The categories of rounds, one below the other. Positions count from 1.
class CategoryColumn final : public XD {
public:
    struct Options {
        ui::Size size;
        std::vector<std::string> titles;
        int position = 1;
        std::function<void(int position)> changed;
    };
    explicit CategoryColumn(Options);

private:
    struct Row {
        ui::NodeRef plate;
        Ptr<XDText> title;
    };
    void addRow(const std::string& title, double height);
    void choose(int position);
    void markCurrent();

    Options options_;
    std::vector<Row> rows_;
};

}  // namespace rounds
