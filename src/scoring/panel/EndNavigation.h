#pragma once

#include "app/routes/display.h"
#include "base/Scope.h"
#include "scoring/duel/MatchResult.h"

namespace scoring {

// Takes the archer from end to end and completes them, asking where there is a doubt or a choice.
class EndNavigation {
public:
    struct View {
        std::function<void(const Ptr<XLogicEnd>&)> showEnd;
        std::function<void()> showEndOfEndSet, leave;
        std::function<void(const std::function<void()>& change)> store;  // runs what follows from an answer
    };
    EndNavigation(const EndInFocus& focus, View view)
        : focus_(focus), view_(std::move(view)), matchResult_(focus, view_.store) {}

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
    bool hasJustMoved() const;  // then a tap may be the second half of the one that has led here
    void completeEndSet();
    void askForMatchResult(std::function<void()> whenStored);
    void moveOnInMatch();
    Ptr<XLogicEnd> nextEnd() const;
    void createAndMoveToNextEnd();

    void moveToNextEnd(const Ptr<XLogicEnd>& candidate);
    void chooseRoundEnd(const XLogicEnd& candidate);
    void chooseStation();
    void choose3DStation();
    void offer(std::string title, std::vector<ChoiceItem>, std::function<void(int)> chosen, bool backLeaves);
    void show(const Ptr<XLogicEnd>&, std::string_view sound = "next");

    auto storing(auto action);  // a handler that runs it through `View::store`

    const EndInFocus& focus_;
    View view_;
    MatchResult matchResult_;
    std::optional<double> movedAtMs_;
    Scope scope_;
};

}  // namespace scoring
