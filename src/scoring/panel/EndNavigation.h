#pragma once

#include "app/routes/display.h"
#include "base/Scope.h"
#include "base/SoundName.h"
#include "base/time/SecondTap.h"
#include "model/scoring/XLogicEnd.h"
#include "scoring/duel/MatchResult.h"

namespace scoring {

// Moves from end to end and marks ends as complete. It asks the archer where there is a doubt or a choice.
class EndNavigation {
public:
    struct View {
        std::function<void(const Ptr<XLogicEnd>&)> showEnd;
        std::function<void()> showEndOfEndSet, leave;
        WithFreshRecords withFreshRecords;
    };
    EndNavigation(const EndInFocus& focus, View view)
        : focus_(focus), view_(std::move(view)), matchResult_(focus, view_.withFreshRecords) {}

    void begin(const Ptr<XLogicEnd>& wanted);
    void finish();  // when the archer leaves the screen; closes any open question
    void archerChangedEnd() { changedEnd_ = end().uuid; }  // the one in focus, on this screen

    void onLastEndButtonRelease();  // to the end before this one
    void onNextEndButtonRelease();
    void onPlusEndButtonRelease();
    void onCheckMarkEndButtonRelease();
    void handleCheckMarkTap();
    void onSetPointsButtonRelease();  // only in a match

private:
    XLogicSet& set() const { return *focus_.endSet; }
    XLogicEnd& end() const { return *focus_.setEnd; }
    bool isMatch() const;
    bool mayFinishUnasked() const;
    void finishUnasked();  // before another end or screen comes

    void setCheckMarkState(bool isComplete);
    void completeOrVerifyMove(std::function<void()> move);
    void completeEnd();
    void completeEndSet();
    void askForMatchResult(std::function<void()> whenStored);
    void moveOnInMatch();
    void createAndMoveToNextEnd();
    void moveToNextEnd();

    // May ask for the target, station or animal first.
    void moveTo(const Ptr<XLogicEnd>&, SoundName sound = "next");
    void chooseRoundEnd(const XLogicEnd& candidate);
    void chooseStation();
    void choose3DStation(const XLogicEnd& candidate);
    void offer(std::string title, std::vector<ChoiceItem>, std::function<void(int)> chosen, bool backLeaves);
    void show(const Ptr<XLogicEnd>&, SoundName sound = "next");
    void releaseTarget();

    auto answering(auto action);  // makes a handler that runs `action` on fresh records

    const EndInFocus& focus_;
    View view_;
    MatchResult matchResult_;
    std::optional<Uuid> changedEnd_;
    SecondTap secondTap_;  // on the button that led to this end
    SecondTap secondTapOnCheckMark_;
    Scope scope_;
};

}  // namespace scoring
