#pragma once

#include "base/json.h"
#include "display/XDisplayItem.h"
#include "matches/standings/standings.h"

class XDPickerVerticalCards;
class XLogicMatch;

// The standings of a match as a plain table with rows of one height.
class XDisplayMatchStandings final : public XDisplayItem {
public:
    struct Options {
        Required<double> width, height;
        // Called at the second tap on its row.
        Required<std::function<void(const Json& round)>> selectedCallback;
        std::function<void(const std::string& order)> sorted{};  // when another order is chosen
    };
    explicit XDisplayMatchStandings(Options options) : options_(std::move(options)) {}

    void updateScores(const Ptr<XLogicMatch>&);
    void switchSortOrder();

private:
    void renderScores();

    const Options options_;
    Ptr<XLogicMatch> match_;  // whose standings the rows show
    std::vector<Ptr<const Json>> rounds_;
    Ptr<XDPickerVerticalCards> table_;
};
