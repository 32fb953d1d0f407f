#pragma once

#include "app/routes/display.h"
#include "base/Scope.h"
#include "base/time/SecondTap.h"
#include "scoring/duel/MatchResult.h"

namespace scoring {

// Takes the archer from end to end and completes them, asking where there is a doubt or a choice.
class EndNavigation {
public:
    struct View {
        std::function<void(const Ptr<XLogicEnd>&)> showEnd;
        std::function<void()> showEndOfEndSet, leave;
        OnNewest onNewest;
    };
    EndNavigation(const EndInFocus& focus, View view)
        : focus_(focus), view_(std::move(view)), matchResult_(focus, view_.onNewest) {}

    void begin(const Ptr<XLogicEnd>& wanted);
    void finish();  // the archer leaves the screen; an open question goes

    void onLastEndButtonRelease();
    void onNextEndButtonRelease();
    void onPlusEndButtonRelease();
    void onCheckMarkEndButtonRelease();
    void handleCheckMarkTap();
    void onSetPointsButtonRelease();  // only in a match

private:
    XLogicSet& set() const { return *focus_.endSet; }
    XLogicEnd& end() const { return *focus_.setEnd; }
    bool isMatch() const;

    void setCheckMarkState(bool isComplete);
    void completeOrVerifyMove(std::function<void()> move);
    void completeEnd();
    void completeEndSet();
    void askForMatchResult(std::function<void()> whenStored);
    void moveOnInMatch();
    void createAndMoveToNextEnd();
    void moveToNextEnd();

    void moveTo(const Ptr<XLogicEnd>&, std::string_view sound = "next");  // asks first what it needs to know
    void chooseRoundEnd(const XLogicEnd& candidate);
    void chooseStation();
    void choose3DStation(const XLogicEnd& candidate);
    void offer(std::string title, std::vector<ChoiceItem>, std::function<void(int)> chosen, bool backLeaves);
    void show(const Ptr<XLogicEnd>&, std::string_view sound = "next");
    void releaseTarget();

    auto answering(auto action);  // a handler that runs it on the newest records

    const EndInFocus& focus_;
    View view_;
    MatchResult matchResult_;
    SecondTap secondTap_;  // on the button that has led here
    Scope scope_;
};

}  // namespace scoring
