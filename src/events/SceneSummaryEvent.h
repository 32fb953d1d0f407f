/*
 * A scene whose body_ hangs below the header for good, while its contents last for one showing.
 */
#pragma once

#include "app/routes/events.h"
#include "display/scenes/PaperScene.h"

class XLogicEvent;

class SceneSummaryEvent final : public PaperScene<route::SceneSummaryEvent> {
public:
    SceneSummaryEvent();
    void open(const Route&) override;
    void willHide() override;

private:
    void addNameAndDate(const XLogicEvent&);

    const Ptr<XD> body_ = page->appendItem<XD>({}, {.y = contentTop});
};
