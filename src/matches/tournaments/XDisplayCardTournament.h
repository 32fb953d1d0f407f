#pragma once

#include "display/cards/XDisplayCardAbstract.h"
#include "platform/ReleaseAction.h"

class XDisplayActionTray;
class XLogicTournament;

// A tournament, as a row of a table. While it is selected, it shows a tray with the owner's actions.
class XDisplayCardTournament final : public XDisplayCardAbstract {
public:
    struct Options {
        Required<Ptr<XLogicTournament>> item;
        Required<double> width, height;
        ReleaseAction deleteCallback{}, editCallback{}, summaryCallback{}, noteCallback{};
    };
    explicit XDisplayCardTournament(const Options&);

private:
    void assertIcons();
    void _assertionsForSelected() override;
    void _deassertionsForSelected() override;

    const Options options_;
    Ptr<XDisplayActionTray> actionTray_;
};
