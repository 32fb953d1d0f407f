#pragma once

#include <array>

#include "XDCommon/XD.h"
#include "display/rows/TypedNumber.h"
#include "scoring/ShotTally.h"

class TextEntry;
class XDText;

// Counts today's unscored shots, at the blank bale or at a target, for the journal. The archer counts by
// hand, or lets the shooting clock add them after each end.
class XDWidgetUnscoredShots final : public XD {
public:
    struct Options {
        Required<Uuid> currentUserUUID, setupUUID;
        Required<double> maxWidth, maxHeight;
    };
    explicit XDWidgetUnscoredShots(const Options&);

    void saveNow();  // its host calls this when it closes

private:
    void addShotTypes();
    void addCountBox();
    void addShotsPerStep();
    void addComment();
    void addTimer();

    scoring::ShotTally& tally() { return tallies_[std::size_t(currentSubType_)]; }  // the one that is shown
    bool turnToToday();  // false: the page shows today already
    void updateValues();
    void showValues();
    void step(int direction);
    bool type(const ui::Key&);
    void takeBackTyped();
    void countCycle();
    void showCount();
    void popCount();
    void savinator();
    void awaitSuspend();

    const double width_, height_;
    std::array<scoring::ShotTally, 2> tallies_;  // in the order of the shot types
    LogEntryShotType currentSubType_;
    int shotsPerStep_;
    TypedNumber typed_;

    Ptr<XDText> count_;
    ui::NodeRef stepper_;
    Ptr<TextEntry> editBox_;
    Timer saveTimer_{};
};
