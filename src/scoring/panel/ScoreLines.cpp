/*
 * Lays out two or three labelled lines once and fills in their values later. The constructor fixes
 * the labels, the common left edge of the values and the room that remains for them; show then
 * derives the texts from the end it is given and passes them to write, which touches a value just
 * when its text differs.
 */
#include "scoring/panel/ScoreLines.h"

#include "XDCommon/texts/squeeze.h"
#include "base/tr.h"
#include "data/settings/keys.h"
#include "data/settings/sharedSettings.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "scoring/panel/endRules.h"
#include "scoring/pop.h"

namespace scoring {

namespace {

constexpr double pitch = 12;

}  // namespace

ScoreLines::ScoreLines(const XLogicSet& set, double maxWidth) {
    constexpr double top = 10, gap = 3;
    std::vector<std::string> labels{tr("sceneEditEnd_endLine"), tr("sceneEditEnd_setLine")};
    if (set.round()->fetchSetCount() > 1) {
        third_ = Third::Round;
        labels.push_back(tr("sceneEditEnd_roundLine"));
    } else if (set.isIndividualMatch()) {
        third_ = Third::Match;
        labels.push_back(tr("sceneEditEnd_matchLine"));
    }

    double left = 0;
    for (int line = 0; const std::string& label : labels) {
        const auto text =
            add(ui::text({.text = label, .at = {0, top + pitch * line++, ui::Left}, .color = "GRAY_DARK"}));
        left = std::max(left, text->size().w + gap);
    }
    room_ = maxWidth - left;
    for (int line = 0; line < std::ssize(labels); ++line)
        values_.push_back(add(ui::group({.x = left, .y = top + pitch * line}))
                              ->add(ui::text({.at = {0, 0, ui::Left}, .color = "BLACK"})));
}

void ScoreLines::show(const XLogicEnd& end) {
    const bool showHits = sharedSettings::doShowHits.get();
    if (write(0, totalsText(end.fetchScore(), showHits))) pop(scope_, *values_[0]->parent(), 2);
    write(1, totalsText(end.set()->fetchScore(), showHits));
    if (third_ == Third::Round) write(2, totalsText(end.set()->round()->fetchScore(), showHits));
    if (third_ == Third::Match) write(2, matchText(end));
}

bool ScoreLines::write(int line, const std::string& text) {
    ui::Text& value = *values_[line];
    if (value.text() == text) return false;
    value.text(text);
    squeeze(value, room_, {.height = text.find('\n') == text.npos ? 0 : 2 * pitch - 3});
    // Heights up to 14 need no shift. A text of 21, the height given to squeeze for two lines,
    // moves down by (21 - 14) / 2 = 3.5.
    value.set(ui::Prop::Y, std::max(0., value.extent().h - pitch - 2) / 2);  // a second line grows downwards
    return true;
}

}  // namespace scoring
