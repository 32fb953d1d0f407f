#pragma once

#include "app/routes/display.h"
#include "display/overlays/FramedOverlay.h"
#include "platform/widgets.h"

class XDisplayCardSimpleListing;

// A list to choose from. A tap selects an item, and a second one or the submit button confirms it.
class OverlayEditableChoice final : public FramedOverlay<route::OverlayEditableChoice> {
public:
    void open(const Route&) override;

private:
    double addHead();  // gives the y at which the list begins
    void drawRow(ui::Group&, int index);
    void recreateRows(std::optional<int> insteadOfLostChoice = {});

    void tapRow(int index);
    void select(std::optional<int> index);
    void submit();
    void edit(std::optional<int> index);
    void remove(int index);
    void wentBack() override;

    std::optional<Route> route_;
    std::vector<ChoiceItem> choiceList_;
    std::vector<std::weak_ptr<XDisplayCardSimpleListing>> cards_;  // of the rows in view
    std::optional<int> selected_;
    Ptr<ui::TableView> list_;
    Timer submission_{};
};
