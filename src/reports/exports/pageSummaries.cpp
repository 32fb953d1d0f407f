// The functions of XLogicToHTML that write results as a web page. Texts that users have written are escaped.

#include <cstdio>

#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "model/equipment/quiverMax.h"
#include "model/grids/ScoreSheet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/shots/XLogicShot.h"
#include "reports/exports/XLogicToHTML.h"
#include "reports/exports/inside/facts.h"

using namespace reports::exports;

namespace {

const std::string plainTable =
    "<table bordercolor='#FFCC00' style='background-color:#FFFFCC; font-family:arial;font-size:12px;' "
    "cellpadding='3' cellspacing='3'>\n";
// Cuts off the first six characters, the opening bracket and the word table, and puts a border in
// their place. So plainTable must begin with exactly these, and must be defined first, as
// constants of a file are initialised from top to bottom.
const std::string framedTable = "<table border=1" + plainTable.substr(6);
constexpr const char* gap = "<br/><br/>\n";

// Goes through the text once, so the ampersand of a replacement is not replaced again: "a < b & c"
// becomes "a &lt; b &amp; c". Bytes beyond ASCII pass unchanged and are left to pageOf.
std::string escaped(const std::string& text) {
    std::string safe;
    for (const char letter : text) switch (letter) {
            case '&':
                safe += "&amp;";
                break;
            case '<':
                safe += "&lt;";
                break;
            case '>':
                safe += "&gt;";
                break;
            case '"':
                safe += "&quot;";
                break;
            case '\n':
                safe += "<br/>";
                break;
            default:
                safe += letter;
        }
    return safe;
}

// Takes finished HTML, as cell and row do, so a user's text must be escaped before it gets here.
// With size 0 no style is written.
std::string bold(const std::string& text, int size = 0) {
    const std::string style = size > 0 ? " style='font-size:" + std::to_string(size) + "px;'" : "";
    return "<b" + style + ">" + text + "</b>";
}
std::string cell(const std::string& content, const std::string& attributes = "") {
    return "<td" + (attributes.empty() ? "" : ' ' + attributes) + ">" + content + "</td>";
}
std::string row(const std::string& cells) {
    return "<tr>" + cells + "</tr>\n";
}
// Escapes the value but not the word, which comes from the translations. Callers must therefore
// pass the value as plain text, or it would be escaped twice.
std::string fact(const std::string& word, const std::string& value, const char* between = " ") {
    return bold(label(word)) + between + escaped(value) + gap;
}

// One row for each end, with its number, the arrows, its sum and the running total. The sheet is
// built with the same shot order as in the spreadsheet export, so both show the arrows in the same
// columns.
std::string arrowsTable(XLogicSet& set, std::optional<int> quiverMax) {
    const model::ScoreSheet sheet(set, quiverMax, model::ShotOrder::BySlot);
    const auto heading = [](const std::string& text, int width) {
        return cell(text, "align='center' width=" + std::to_string(width));
    };
    const auto value = [](const std::string& text) { return cell(text, "align='right'"); };

    std::string table = framedTable;
    // A row has three cells besides the arrows: the end number, the sum and the total. The blank
    // cells keep the shared heading above the arrows alone.
    table += row(cell("") +
                 cell(bold(tr("xlToHtml_arrowNumber")),
                      "align='center' colspan='" + std::to_string(sheet.columns) + "'") +
                 cell("", "align='center'") + cell(""));
    std::string cells = heading(bold(tr("xlToHtml_endNumber")), 40);
    for (int column = 1; column <= sheet.columns; ++column) cells += heading(std::to_string(column), 40);
    table += row(cells + heading(bold(tr("sum")), 60) + heading(bold(tr("total")), 60));

    for (int place = 0; const auto& line : sheet.lines) {
        cells = value(bold(std::to_string(++place)));
        // An arrow that was not shot still gets an empty cell; without it, the sum and total would
        // slip to the left.
        for (const auto& shot : line.arrows) cells += value(shot ? escaped(shot->fetchScoreString()) : "");
        table += row(cells + value(std::to_string(line.sum)) + value(std::to_string(line.runningTotal)));
    }
    // An end-set without lines has no last line to read from, so its total is 0.
    const int total = sheet.lines.empty() ? 0 : sheet.lines.back().runningTotal;
    return table +
           row(cell(bold(tr("total")), "align='right' colspan=" + std::to_string(sheet.columns + 2)) +
               value(std::to_string(total))) +
           "</table>";
}

std::string countTable(const XLogicSet& set) {
    const auto counts = set.fetchStatistics();
    const auto line = [](const std::string& word, const std::string& value) {
        return row(cell(bold(label(word)), "align='right' width=100") + cell(value, "align='left' width=40"));
    };
    std::string table = plainTable;
    // Without a highest score to name, both of these lines are left out.
    if (!counts.maxString.empty())
        table +=
            line(tr("xlToHtml_countOf", counts.maxLessOneString), std::to_string(counts.maxLessOneCount)) +
            line(tr("xlToHtml_countOf", counts.maxString), std::to_string(counts.maxCount));
    // Tests whether there is a count, not whether it is above 0, so 0 is shown too.
    if (counts.xCount) table += line(tr("xlToHtml_countOf", "X"), std::to_string(*counts.xCount));
    return table + line(tr("xlToHtml_averagePerArrow"), shownNumber(counts.avg)) + "</table>";
}

std::string placeFacts(const XLogicEvent& event) {
    const std::string notes = notesAbout(event.locationUUID);
    // Notes are left out if there are none, whereas date and location are always shown.
    return fact(tr("date"), when(event)) + fact(tr("location"), where(event), "") +
           (notes.empty() ? "" : fact(tr("xlToHtml_locationNotes"), notes, ""));
}
std::string gearFacts(const Gear& gear) {
    return fact(tr("bow"), gear.bow) + fact(tr("quiver"), gear.quiver);
}
// The label appears even if the comment is empty.
std::string commentFact(const std::string& comment) {
    return bold(label(tr("comment"))) + "<br/><i>" + escaped(comment) + "</i>" + gap;
}

std::string archerFact(const Ptr<XLogicUser>& archer) {
    return fact(tr("archer"), whose(archer));
}

// `ofWhat`: further facts, for a mail about this end-set alone.
std::string setTable(XLogicSet& set, std::optional<int> quiverMax, const std::string& ofWhat = "") {
    std::string match;
    for (const auto& [word, value] : matchFacts(set)) match += fact(word, value);
    return framedTable + row(cell(bold(tr("xlToHtml_endSet"), 22), "align='center'")) +
           row(cell(bold(escaped(set.getDisplayString()), 18) + gap + ofWhat + match +
                    fact(tr("date"), when(set)) + fact(tr("distance"), set.getDistanceString(), ""))) +
           row(cell(arrowsTable(set, quiverMax), "align='center'")) +
           row(cell(
               "<center style='font-size:15px;'>" + bold(tr("analysis")) + "</center><br/>" + countTable(set),
               "align='left'")) +
           "</table>";
}

std::string summaryTable(const std::string& title, const std::string& facts,
                         const std::vector<Ptr<XLogicSet>>& sets, std::optional<int> quiverMax,
                         bool namesRounds) {
    std::string table = framedTable + row(cell(bold(tr("eventSummary"), 22), "align='center'")) +
                        row(cell(bold(escaped(title), 18) + gap + facts));
    // Each end-set is a table of its own within a cell. Above the first end-set of each round
    // comes a row with the round's name, but only if namesRounds is set.
    for (std::size_t place = 0; place < sets.size(); ++place) {
        const std::string round = namesRounds ? roundBeginningWith(place, sets) : "";
        if (!round.empty()) table += row(cell(bold(escaped(round), 18), "align='center'"));
        table += row(cell(setTable(*sets[place], quiverMax), "align='center'"));
    }
    return table + "</table>";
}

}  // namespace

// The end-set's round must exist, as its name is read without a check.
std::string XLogicToHTML::setToTable(const Ptr<XLogicUser>& archer, XLogicSet& set) {
    return setTable(set, quiverMaxOf(archer),
                    fact(tr("round"), set.round()->getDisplayString()) + archerFact(archer));
}

std::string XLogicToHTML::roundToTable(const Ptr<XLogicUser>& archer, const XLogicRound& round) {
    // A round can lack its event. Then date and location are left out and the comment is empty,
    // while the gear and the scoring style remain.
    const auto event = round.event();
    return summaryTable(
        round.getDisplayString(),
        archerFact(archer) + (event ? placeFacts(*event) : "") + gearFacts(Gear(archer, setsInOrder(round))) +
            fact(tr("scoringStyle"), scoring(round)) + commentFact(event ? latestComment(*event) : ""),
        setsInOrder(round), quiverMaxOf(archer), false);
}

std::string XLogicToHTML::eventToTable(const Ptr<XLogicUser>& archer, const XLogicEvent& event) {
    // Here the title names the event, so each round is named above its first end-set.
    return summaryTable(event.getDisplayString(),
                        archerFact(archer) + placeFacts(event) + gearFacts(Gear(archer, setsInOrder(event))) +
                            commentFact(latestComment(event)),
                        setsInOrder(event), quiverMaxOf(archer), true);
}

// Mail programs and browsers guess the character set of a page, so all letters beyond ASCII are numbers.
std::string XLogicToHTML::pageOf(const std::string& table) {
    std::string page = "<html><body>";
    for (std::size_t i = 0; i < table.size();) {
        const auto first = static_cast<unsigned char>(table[i++]);
        if (first < 0x80) {
            page += char(first);
            continue;
        }
        // The first byte tells how many of its bits belong to the letter: five if the letter has
        // two bytes, four if three, three if four.
        std::uint32_t letter = first & (first < 0xE0 ? 0x1F : first < 0xF0 ? 0x0F : 0x07);
        // Each following byte adds six bits. For "é", the bytes C3 and A9, this gives 3 * 64 + 41
        // = 233, written as &#233;. The test of the size stops at the end of the text, also if a
        // letter is cut off there.
        while (i < table.size() && (static_cast<unsigned char>(table[i]) & 0xC0) == 0x80)
            letter = letter << 6 | (static_cast<unsigned char>(table[i++]) & 0x3F);
        page += "&#" + std::to_string(letter) + ';';
    }
    return page + "</body></html>";
}
