#pragma once

#include "XDCommon/rows/XDRadioButton.h"
#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/rows/TypedNumber.h"
#include "platform/widgets.h"
#include "scoring/duel/duelRules.h"

// Shows both scores of an end. The archer enters the opponent's, unless that is simulated, and in a tied
// shoot-off whose arrow is closer.
class XDisplayBlockingDialogMatchData final : public XDisplayBlockingDialog {
public:
    struct Options {
        std::string title{};
        Ptr<XLogicEnd> setEnd;  // only read while the dialog is built, since a suspend makes it outdated
        int initialValue = 0;   // the opponent's score
        std::optional<bool> isCloser{};           // true: the archer's arrow is
        Handler<const MatchMetrics&> callOnOk{};  // the winner of a tied shoot-off may still be missing
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogMatchData(const Options&);

    int getPoints() const { return opponentScore_; }
    std::optional<bool> getIsCloser() const { return isCloser_; }

private:
    struct ScoreBox {
        ui::NodeRef rect;
        Ptr<ui::Text> score;
    };
    ScoreBox addScoreBox(const std::string& heading, double x, int score);
    void addSlider();
    void addQuestion();
    Ptr<XDRadioButton> addWinner(const std::string& title, bool isArcher, double y);
    void addAnswer();
    Ptr<ui::Text> write(ui::Group& parent, const std::string&, double y, double fontSize, ui::Color);

    void sliderMoved(double position);
    bool type(const ui::Key&);
    void setPoints(int);
    void refresh();
    void showWhoLeads();

    scoring::DuelEnd end_;
    int opponentScore_;
    TypedNumber typed_;
    std::optional<bool> isCloser_;

    Ptr<XD> content_;
    ScoreBox yours_, opponents_;
    Ptr<ui::Text> scoreLine_;
    Ptr<ui::Slider> slider_;    // nullptr: the opponent is simulated
    Ptr<XD> tieBreakingGroup_;  // nullptr: the same, or this is no shoot-off
    Ptr<XDRadioButton> youWinRadio_, youLoseRadio_;
};
