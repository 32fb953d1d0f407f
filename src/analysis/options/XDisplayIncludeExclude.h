#pragma once

#include "base/Uuid.h"
#include "display/layouts/XDisplayLayoutVertical.h"
#include "display/rows/XDisplayCheckboxOption.h"
#include "reports/results.h"

class XDisplayItemHeading;

// A heading that opens a list of items to include or leave out, each with its number of shots.
class XDisplayIncludeExclude final : public XDisplayLayoutVertical {
public:
    struct Item {
        Uuid uuid;
        std::string name;
        int shotCount = 0, numberedCount = 0;
        bool isIncluded = true;
    };
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<std::string> title, iconPath;
        Required<std::vector<Item>> items;  // if one is left out, the list begins open
        Required<std::function<void(const Uuid&, bool isIncluded)>> stateChangeCallback;
        BorderBox borderBox{
            .backgroundColor = "GREEN_VERYLIGHT", .borderColor = "GRAY_DARK", .borderSize = 2};
    };
    explicit XDisplayIncludeExclude(const Options&);

    void updateCounts(std::vector<reports::ItemCount>);    // an item without a count has no shots
    void setErrorText(const std::optional<std::string>&);  // none: the choice is valid

private:
    struct Row {
        Item item;
        Ptr<XDisplayCheckboxOption> box{};
        bool isCounted = true;

        void showCounts(int shots, int numbered);
        void hideCounts();
    };
    void appendRows();
    void appendSelectButtons();
    void appendRow(Row&);
    void showCounts();
    void include(Row&, bool);
    void includeAll(bool);
    void showTally();
    void showRows();

    std::function<void(const Uuid&, bool)> stateChangeCallback_;
    Ptr<XDisplayItemHeading> heading_;
    std::vector<Row> rows_;
    std::optional<std::vector<reports::ItemCount>> counts_;  // none: nothing has been counted yet
    std::vector<ui::NodeRef> underHeading_;                  // empty until the list is first opened
};
