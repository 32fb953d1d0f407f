/*
 * Lays out the two scores of an end side by side and keeps the opponent's score and the tie-break
 * answer until they are confirmed. For a manual opponent, slider moves and typed keys both lead to
 * setPoints(), and refresh() then brings the texts, the slider, the tie-break question and the
 * frame colours into line. For a simulated opponent nothing can be changed, and the constructor
 * writes the outcome once. What is needed of the end is copied into end_ at the start.
 */
#include "scoring/duel/XDisplayBlockingDialogMatchData.h"

#include "XDCommon/rows/XDRadioButton.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "model/matches/utilsSimulatedOpponent.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "platform/typing.h"

using namespace scoring;

namespace {

// Heights within the content. The boxes are centred on boxY and so reach from 38 to 118.
// scoreLineY and answerY may coincide, because the first is used for a manual opponent and the
// second for a simulated one.
constexpr double headingY = 25, boxY = 78, boxSide = 80, boxFromMiddle = 75;
constexpr double scoreLineY = 148, sliderY = 156;
constexpr double questionY = 218, answerY = 148;

XEnumMatchOpponentType opponentOf(const XLogicEnd& end) {
    return end.set()->round()->matchOpponentTypeEnum.value_or(XEnumMatchOpponentType::MANUAL);
}

// Only a manual shoot-off needs the tall box, for the question and its two buttons below the
// slider. The room is taken even while the scores differ, since the next move may level them.
double heightFor(const XLogicEnd& end) {
    return opponentOf(end) == XEnumMatchOpponentType::MANUAL && duelEndOf(end).isShootOff ? 440 : 300;
}

}  // namespace

XDisplayBlockingDialogMatchData::XDisplayBlockingDialogMatchData(const Options& options)
    : XDisplayBlockingDialog(question(options, heightFor(*options.setEnd),
                                      [this] {
                                          // Must not run before the constructor is done: the base
                                          // class is initialised first, when opponentScore_ and
                                          // isCloser_ do not exist yet.
                                          return MatchMetrics{getPoints(), getIsCloser()};
                                      })),
      end_(duelEndOf(*options.setEnd)),
      opponentScore_(std::clamp(options.initialValue, 0, end_.maximum)),
      isCloser_(options.isCloser) {
    const double width = availableContentWidth() - 20;
    const auto opponent = opponentOf(*options.setEnd);
    content_ = std::make_shared<XD>();
    content_->add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {width, 1}, .fill = "TRANSPARENT"}));

    write(*content_, tr("labelAndValue", tr("xdRoundTypeOptions_opponentType"), getDisplayString(opponent)),
          8, 11, "DARK_ORANGE");
    yours_ = addScoreBox(tr("us"), width / 2 - boxFromMiddle, end_.own);
    opponents_ = addScoreBox(tr("them"), width / 2 + boxFromMiddle, opponentScore_);
    if (opponent == XEnumMatchOpponentType::MANUAL) {
        // refresh() uses the score line and the slider, so they must exist before it. The question
        // comes earlier too, so that it starts out hidden unless the scores are level.
        addSlider();
        if (end_.isShootOff) addQuestion();
        refresh();
    } else {
        // refresh() cannot be used in this branch, where slider_ and scoreLine_ stay null.
        showWhoLeads();
        if (end_.isForCloser(opponentScore_)) {
            // An answer that came with the options is kept, and one is drawn only where there is
            // none.
            if (!isCloser_.has_value()) isCloser_ = utilsSimulatedOpponent::isCloserValue(opponent);
            addAnswer();
        }
    }
    assertContentGroup(content_);
}

XDisplayBlockingDialogMatchData::ScoreBox XDisplayBlockingDialogMatchData::addScoreBox(
    const std::string& heading, double x, int score) {
    const auto side = content_->add(ui::group({.x = x}));
    side->add(ui::text(
        {.text = heading, .at = {0, headingY}, .font = BoldFontName, .fontSize = 14, .color = "BLACK"}));
    const auto rect = side->add(ui::box({.at = {0, boxY},
                                         .size = {boxSide, boxSide},
                                         .corner = 5,
                                         .fill = "VERY_DARK_ORANGE",
                                         .line = "YELLOW",
                                         .lineWidth = 4}));
    return {rect, side->add(ui::text({.text = std::to_string(score),
                                      .at = {0, boxY},
                                      .font = BoldFontName,
                                      .fontSize = 40,
                                      .color = "ORANGE_LIGHT"}))};
}

void XDisplayBlockingDialogMatchData::addSlider() {
    scoreLine_ = write(*content_, "", scoreLineY, 14, "BLACK");
    // There is at least one step, even if the end has a maximum of 0. onMove gives a position from
    // 0 to 100, not points.
    slider_ = content_->add(ui::slider({.at = {5, sliderY, ui::TopLeft},
                                        .length = availableContentWidth() - 30,
                                        .steps = std::max(end_.maximum, 1),
                                        .onMove = [this](double position) { sliderMoved(position); }}));
    slider_->name = "opponentScore";
    scope_.keep(ui::onTyping(*slider_, [this](const ui::Key& key) { return type(key); }));
}

// A group of its own lets refresh() show or hide the question and both buttons at once.
void XDisplayBlockingDialogMatchData::addQuestion() {
    tieBreakingGroup_ = content_->add(std::make_shared<XD>());
    write(*tieBreakingGroup_, tr("shootOff_whoWinsTieBreaker"), questionY, 14, "BLACK");
    youWinRadio_ = addWinner(tr("shootOff_youWin"), true, questionY + 15);
    youLoseRadio_ = addWinner(tr("shootOff_youLose"), false, questionY + 57);
}

Ptr<XDRadioButton> XDisplayBlockingDialogMatchData::addWinner(const std::string& title, bool isArcher,
                                                              double y) {
    // The other button is looked up at the press, because youLoseRadio_ is still null when the
    // first callback is made. The choice stays in isCloser_ even if the score then moves away from
    // the tie, and resultOf() drops it in that case.
    const auto press = [this, isArcher] {
        isCloser_ = isArcher;
        (isArcher ? youLoseRadio_ : youWinRadio_)->unselect();
    };
    // Without an answer isCloser_ equals neither true nor false, so both buttons start unchecked.
    return tieBreakingGroup_->appendItem<XDRadioButton>({.maxWidth = availableContentWidth() - 20,
                                                         .title = title,
                                                         .isChecked = isCloser_ == isArcher,
                                                         .stateChangeCallback = press,
                                                         .fontSize = 14},
                                                        {.y = y});
}

// Needs a value in isCloser_, which the constructor sees to just before the call.
void XDisplayBlockingDialogMatchData::addAnswer() {
    write(*content_, tr("shootOff_whoWinsTieBreaker"), answerY, 14, "BLACK");
    write(*content_, *isCloser_ ? tr("shootOff_usCloser") : tr("shootOff_themCloser"), answerY + 20, 11,
          "DARK_ORANGE");
}

Ptr<ui::Text> XDisplayBlockingDialogMatchData::write(ui::Group& parent, const std::string& text, double y,
                                                     double fontSize, ui::Color color) {
    const double width = availableContentWidth() - 20;
    const auto line = parent.add(ui::text(
        {.text = text, .at = {width / 2, y}, .font = BoldFontName, .fontSize = fontSize, .color = color}));
    squeeze(*line, width);
    return line;
}

void XDisplayBlockingDialogMatchData::sliderMoved(double position) {
    // With a maximum of 30, position 51 stands for 15.3 and gives 15 points.
    setPoints(pointsAt(position, end_.maximum));
}

bool XDisplayBlockingDialogMatchData::type(const ui::Key& key) {
    if (key.kind == ui::Key::Sign) return false;  // points are whole
    const auto points = typed_.type(key, opponentScore_, {.max = end_.maximum, .isAddedUp = true});
    if (points) setPoints(*points);
    // The key counts as used whenever it yields a number, even if the score stays the same.
    return points.has_value();
}

void XDisplayBlockingDialogMatchData::setPoints(int points) {
    // Moves within the same point end here, so the click in refresh() is not repeated while the
    // finger rests on a tie.
    if (std::exchange(opponentScore_, points) != points) refresh();
}

void XDisplayBlockingDialogMatchData::refresh() {
    scoreLine_->text(tr("shootOff_themScore", opponentScore_));
    opponents_.score->text(std::to_string(opponentScore_));
    // Puts the slider at the place of the whole points, such as 50 for 15 out of 30.
    slider_->value(positionOf(opponentScore_, end_.maximum));
    if (tieBreakingGroup_) tieBreakingGroup_->visible(end_.isForCloser(opponentScore_));
    // Marks the moment the scores become level. It is also played on opening if the suggested
    // score is level.
    if (opponentScore_ == end_.own) notices().playSound("click");
    showWhoLeads();
}

void XDisplayBlockingDialogMatchData::showWhoLeads() {
    // Own 27 against 25 is a lead of 2, so the archer's frame is green and the opponent's red.
    // Level scores leave both yellow, whoever's arrow is closer.
    const int lead = end_.own - opponentScore_;
    yours_.rect->line(lead > 0 ? "GREEN" : lead < 0 ? "RED" : ui::Color("YELLOW"));
    opponents_.rect->line(lead < 0 ? "GREEN" : lead > 0 ? "RED" : ui::Color("YELLOW"));
}
