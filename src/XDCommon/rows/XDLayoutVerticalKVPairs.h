/*
 * Declares a column whose rows are described by `Pair` values and found again by id, so the owner
 * needs no pointers to them.
 */
#pragma once

#include <map>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/rows/XDKeywordValue.h"

// A column of labelled values, each known by an identifier.
class XDLayoutVerticalKVPairs : public XDLayoutVertical {
public:
    struct Pair {
        Required<std::string> id, keywordText;
        TextArgument valueText = std::nullopt;
        double fontSize = 14;
        bool isMultiLine = false;
        std::optional<XDKeywordValue::ButtonOptions> buttonOptions{};
        std::optional<XDToggleButton::Options> toggleOptions{};
        ui::Paint valueTextColor = XDKeywordValue::plainValueColor;
    };
    struct Options {
        Box box{};  // its `padLeft` indents the rows
        Required<double> maxWidth;
        std::vector<Pair> pairsList{};
        double yItemGap = 4;
    };
    explicit XDLayoutVerticalKVPairs(const Options&);

    void render(const std::vector<Pair>&);  // replaces all rows
    // Throws if no row has the id. The new value lives in the row only, so the next `render` shows
    // what its own pairs say.
    void setValueKV(const std::string& id, const TextArgument& value);

private:
    // Holds the same rows as the column, and is rebuilt at each `render`.
    std::map<std::string, Ptr<XDKeywordValue>> rows_;
};
