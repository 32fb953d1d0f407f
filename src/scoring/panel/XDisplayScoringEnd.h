#pragma once

#include "display/XDisplayItem.h"
#include "scoring/panel/ControlPlaces.h"
#include "scoring/panel/EndNavigation.h"
#include "scoring/timer/EndTimer.h"

namespace scoring {

class CardEntry;
class EndControls;
class FaceEntry;
class ScoreLines;
struct RecentEntries;

}  // namespace scoring

struct RecordChange;
class XDisplayEndDescription;

// The whole working area of the scoring screen: one end of an end-set at a time, on its face or on the card.
class XDisplayScoringEnd final : public XDisplayItem {
public:
    struct Options {
        Required<Ptr<XLogicSet>> endSet;  // it has at least one end, or is a practice session
        std::optional<Uuid> setEnd{};     // none: the panel chooses
        Required<ui::Size> size;
        Required<Uuid> archer;
        double pixelDiameter = 290;  // of the face, which is smaller over a high tray
        scoring::ControlPlaces places = scoring::ControlPlaces::besideHeader();
        Required<std::function<void()>> doGoBack;
        Required<std::function<void(const Uuid&)>> showEndSet;  // the next one of the round
        Required<std::function<void()>> refresh;                // when its records are out of date
        // Called when an end comes into focus, perhaps again.
        std::function<void(const XLogicEnd&)> endChangedCallback{};
    };
    explicit XDisplayScoringEnd(Options);

    const scoring::EndInFocus& focus() const { return focus_; }
    bool isTouchHandling() const;
    bool concerns(const RecordChange&) const;  // what it shows depends on that record

    void goToPreviousEnd();
    void goToNextEnd();  // adds an end where its button would
    void changeToTargetScoring();
    void changeToScoreCardScoring();
    void timerSettingsClosed() { timer_.settingsClosed(); }

    // Both take the same records, looked up again.
    void refresh(scoring::EndInFocus);  // they have changed: shows the end anew
    void resume(scoring::EndInFocus);   // they have not: leaves everything as it is
    void finish();                      // before it is removed: completes an end that is fully shot

private:
    void updateEndInFocus(Ptr<XLogicEnd>);
    void showAnimal();
    void showEntry();
    void showDescriptionOverlay();
    void updateScores();
    void changeEntryType(XEnumEntryType);
    void displayEndOfRoundOptions();

    void withFreshRecords(const std::function<void()>& step);
    void changeShot(const Uuid&, const std::function<void(XLogicShot&)>& change);

    using Step = void (scoring::EndNavigation::*)();
    void navigateNow(Step);
    std::function<void()> navigate(Step);  // when a button is released

    Options options_;
    scoring::EndInFocus focus_;
    scoring::EndNavigation navigation_;
    scoring::EndTimer timer_;
    Ptr<scoring::EndControls> controls_;
    Ptr<scoring::ScoreLines> scoreLines_;
    Ptr<ui::Group> animalGroup_, entryGroup_;
    Ptr<scoring::FaceEntry> faceEntry_;  // nullptr on the card
    Ptr<scoring::CardEntry> cardEntry_;  // nullptr on the face
    Ptr<scoring::RecentEntries> recentEntries_;
    Ptr<XDisplayEndDescription> descriptionOverlay_;
    std::optional<Uuid> describedEnd_;
};
