// The functions of XLogicToHTML that write results as plain text, with tabs between the columns.

#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "model/equipment/quiverMax.h"
#include "model/grids/ScoreSheet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/targets/XLogicFace.h"
#include "reports/exports/XLogicToHTML.h"
#include "reports/exports/inside/facts.h"

using namespace reports::exports;

namespace {

// The caller picks the gap. With an empty gap and value only the label is left, which is how
// setText writes its headings.
std::string textLine(const std::string& word, const char* gap, const std::string& value) {
    return label(word) + gap + value + '\n';
}

// Lays out one row for each line of the sheet. The closing line has no line break, so the caller
// adds what follows.
std::string arrowsBlock(XLogicSet& set, std::optional<int> quiverMax) {
    const model::ScoreSheet sheet(set, quiverMax, model::ShotOrder::BySlot);
    std::string text = tr("endstring") + " #";
    for (int column = 1; column <= sheet.columns; ++column) text += '\t' + std::to_string(column);
    text += '\t' + tr("sum") + '\t' + tr("total") + '\n';
    for (int place = 0; const auto& line : sheet.lines) {
        text += std::to_string(++place);
        // A place without a shot gets a dash, so that the cells after it do not move to the left.
        for (const auto& shot : line.arrows) text += '\t' + (shot ? shot->fetchScoreString() : "-");
        text += '\t' + std::to_string(line.sum) + '\t' + std::to_string(line.runningTotal) + '\n';
    }
    // The last running total is the total of the whole sheet. A sheet without lines has no last
    // line to ask, so its total is 0.
    const int total = sheet.lines.empty() ? 0 : sheet.lines.back().runningTotal;
    // The tabs put the word below the sums and the number below the running totals: with 3
    // columns, 4 tabs pass the end number and the cells 1 to 3.
    return text + std::string(sheet.columns + 1, '\t') + tr("total") + '\t' + std::to_string(total);
}

std::string countBlock(const XLogicSet& set) {
    const auto counts = set.fetchStatistics();
    const auto count = [](const std::string& word, int value) {
        return textLine(word, "\t\t", std::to_string(value));
    };
    std::string text;
    if (!counts.maxString.empty())
        text = count(tr("xlToHtml_countOf", counts.maxLessOneString), counts.maxLessOneCount) +
               count(tr("xlToHtml_countOf", counts.maxString), counts.maxCount);
    // Tests whether there is a count, not whether it is above zero: a count of 0 still gets its
    // line.
    if (counts.xCount) text += count(tr("xlToHtml_countOf", "X"), *counts.xCount);
    return text + count(tr("xlToHtml_ArrowsShot"), counts.shotCount) +
           textLine(tr("xlToHtml_AvgPerArrow"), "\t\t", shownNumber(counts.avg));
}

// `ofWhat`: further lines, for a mail about this end-set alone.
std::string setText(XLogicSet& set, std::optional<int> quiverMax, const std::string& ofWhat = "") {
    // There may be no single face for the set; the text then says that the sizes differ.
    const auto face = set.getFace();
    std::string match;
    for (const auto& [word, value] : matchFacts(set)) match += textLine(word, "\t\t", value);
    return tr("endsetDetails") + '\n' + ofWhat + textLine(tr("name"), "\t\t\t", set.getDisplayString()) +
           match +
           textLine(tr("face"), "\t\t\t", face ? face->getDisplayString() : tr("xlToHtml_DifferentSizes")) +
           textLine(tr("date"), "\t\t\t", when(set)) +
           textLine(tr("distance"), "\t\t", set.getDistanceString()) + textLine(tr("endstring"), "", "") +
           arrowsBlock(set, quiverMax) + "\n\n" + textLine(tr("summary"), "", "") + countBlock(set) + '\n';
}

std::string setsText(const std::vector<Ptr<XLogicSet>>& sets, std::optional<int> quiverMax,
                     bool namesRounds) {
    std::string text;
    for (std::size_t place = 0; place < sets.size(); ++place) {
        // An empty string means no round line before this set. roundToText asks for none, as it
        // names the round at the top.
        const std::string round = namesRounds ? roundBeginningWith(place, sets) : "";
        text += "\n\n";
        if (!round.empty()) text += textLine(tr("round"), " \t", round) + '\n';
        text += setText(*sets[place], quiverMax) + '\n';
    }
    return text;
}

std::string archerLine(const Ptr<XLogicUser>& archer) {
    return textLine(tr("archer"), "\t\t\t", whose(archer));
}

std::string roundLine(const XLogicRound& round) {
    return textLine(tr("round"), " \t", round.getDisplayString());
}

std::string placeLines(const XLogicEvent& event) {
    const std::string notes = notesAbout(event.locationUUID);
    return textLine(tr("location"), " \t\t", where(event)) +
           (notes.empty() ? "" : textLine(tr("xlToHtml_locationNotes"), " \t\t", notes));
}

std::string gearLines(const Gear& gear) {
    return textLine(tr("bow"), "\t\t\t", gear.bow) + textLine(tr("quiver"), "\t\t\t", gear.quiver);
}

}  // namespace

// The round and the archer go in as `ofWhat`, since a text about one set has no summary above it
// to name them. The set must belong to a round, which is dereferenced here.
std::string XLogicToHTML::setToText(const Ptr<XLogicUser>& archer, XLogicSet& set) {
    return setText(set, quiverMaxOf(archer), roundLine(*set.round()) + archerLine(archer));
}

// A round may lack an event. Then the date, the location and the comment are left out, while the
// rest is written as usual.
std::string XLogicToHTML::roundToText(const Ptr<XLogicUser>& archer, const XLogicRound& round) {
    const auto event = round.event();
    std::string text = tr("eventSummary") + '\n' + roundLine(round) + archerLine(archer);
    if (event) text += textLine(tr("date"), " \t\t\t", when(*event)) + placeLines(*event);
    text += textLine(tr("scoringStyle"), "\t", scoring(round)) + gearLines(Gear(archer, setsInOrder(round)));
    if (event) text += textLine(tr("comment"), " ", latestComment(*event));
    return text + '\n' + setsText(setsInOrder(round), quiverMaxOf(archer), false);
}

// Passes true to setsText, because one event can hold several rounds and each has to be named
// above its sets.
std::string XLogicToHTML::eventToText(const Ptr<XLogicUser>& archer, const XLogicEvent& event) {
    return tr("eventSummary") + '\n' + textLine(tr("event"), " \t", event.getDisplayString()) +
           archerLine(archer) + textLine(tr("date"), " \t\t\t", when(event)) + placeLines(event) +
           gearLines(Gear(archer, setsInOrder(event))) + textLine(tr("comment"), " ", latestComment(event)) +
           '\n' + setsText(setsInOrder(event), quiverMaxOf(archer), true);
}
