#pragma once

#include "app/routes/rounds.h"
#include "data/RecordWatcher.h"
#include "display/overlays/FramedOverlay.h"

class XDisplaySortingText;
class XDPicker;

// Lists the ends of an end-set, for the archer to choose the next station.
class OverlayEndList final : public FramedOverlay<route::OverlayEndList> {
public:
    void open(const Route&) override;
    void willHide() override;

private:
    void addHead(const XLogicSet&);
    void constructEndData(XLogicSet&);

    void reorder();
    void handleSubmit();
    void choose(Uuid end);
    void editEnd(Uuid);  // asks which animal stands at this station
    void refresh(bool wasDeletion);
    void wentBack() override;

    std::optional<Route> route_;
    std::vector<Uuid> shown_;  // event, round, end-set, ends and shots
    Ptr<XDPicker> picker_;
    Ptr<XDisplaySortingText> sortingText_;
    std::optional<RecordWatcher> watcher_;
};
