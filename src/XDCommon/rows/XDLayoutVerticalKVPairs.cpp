/*
 * Draws a list of pairs as rows in a column and keeps each row under its id, so that one value can
 * change without drawing all again.
 */
#include "XDCommon/rows/XDLayoutVerticalKVPairs.h"

#include <algorithm>

#include "base/Error.h"

XDLayoutVerticalKVPairs::XDLayoutVerticalKVPairs(const Options& options)
    : XDLayoutVertical({.box = options.box,
                        .maxWidth = options.maxWidth,
                        .yItemGap = options.yItemGap,
                        .alignmentHorizontally = justifyLeft}) {
    render(options.pairsList);
}

void XDLayoutVerticalKVPairs::render(const std::vector<Pair>& pairs) {
    // The column and the map are emptied together, or `setValueKV` would still find rows that are
    // no longer shown.
    purgeContainedItems();
    rows_.clear();
    // Rows stay 10 short of the full width, or narrower if the padding leaves less: a width of 300
    // allows 290 at most.
    const double rowWidth = std::min(*box().maxWidth - 10, availableContentWidth());
    // If two pairs share an id, both are drawn, but the map keeps the later one, and `setValueKV`
    // reaches only that.
    for (const Pair& pair : pairs)
        rows_[pair.id] = appendItem<XDKeywordValue>({.maxWidth = rowWidth,
                                                     .keywordText = pair.keywordText,
                                                     .valueText = pair.valueText,
                                                     .fontSize = pair.fontSize,
                                                     .isMultiLine = pair.isMultiLine,
                                                     .buttonOptions = pair.buttonOptions,
                                                     .toggleOptions = pair.toggleOptions,
                                                     .valueTextColor = pair.valueTextColor});
}

void XDLayoutVerticalKVPairs::setValueKV(const std::string& id, const TextArgument& value) {
    const auto row = rows_.find(id);
    if (row == rows_.end()) throw Error("No keyword and value row has the id \"" + id + '"');
    row->second->setValue(value);
}
