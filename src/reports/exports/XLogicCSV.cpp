#include "reports/exports/XLogicCSV.h"

#include <algorithm>
#include <cerrno>
#include <cstring>

#include "base/log.h"
#include "base/text/numbers.h"
#include "model/grids/ScoreSheet.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "reports/exports/inside/facts.h"

namespace {

// A spreadsheet would run a name that begins like a formula, whoever has sent it.
bool looksLikeFormula(const std::string& text) {
    return text.size() > 1 && text.find_first_of("=+-@") == 0 && !numberIn(text);
}

std::string field(const std::string& text) {
    if (looksLikeFormula(text)) return field('\'' + text);
    if (text.find_first_of(",\"\r\n") == std::string::npos) return text;
    std::string quoted = "\"";
    for (const char letter : text) quoted += letter == '"' ? "\"\"" : std::string(1, letter);
    return quoted + '"';
}

// Programs read these columns, so they are the same in all languages: the stored name on the first line, the
// number of the end, nothing, the arrows, and the sums of the end and so far.
std::string linesOf(XLogicSet& set, std::optional<int> quiverMax) {
    const model::ScoreSheet sheet(set, quiverMax, model::ShotOrder::BySlot);
    std::string name = field(set.name);
    if (sheet.lines.empty()) return name + ",,\n";
    std::string text;
    for (const auto& line : sheet.lines) {
        text += std::exchange(name, "") + ',' + std::to_string(line.end->endOfSet) + ',';
        for (const auto& shot : line.arrows) text += ',' + (shot ? shot->fetchScoreString() : "-");
        text += ',' + std::to_string(line.sum) + ',' + std::to_string(line.runningTotal) + '\n';
    }
    return text;
}

bool write(const std::string& text, const File& file) {
    const bool isAscii = std::ranges::all_of(text, [](unsigned char letter) { return letter < 0x80; });
    const char* mark = isAscii ? "" : "\xEF\xBB\xBF";  // without it some spreadsheets read "é" as two letters
    if (utilsFile::overwriteFile(file, mark + text)) return true;
    logAlways("Unable to write the CSV file: " + std::string(std::strerror(errno)));
    return false;
}

std::string linesOf(const std::vector<Ptr<XLogicSet>>& sets, std::optional<int> quiverMax) {
    std::string text;
    for (const auto& set : sets) text += linesOf(*set, quiverMax);
    return text;
}

}  // namespace

bool XLogicCSV::setToCSV(XLogicSet& set, const File& file, std::optional<int> quiverMax) {
    return write(linesOf(set, quiverMax), file);
}
bool XLogicCSV::roundToCSV(const XLogicRound& round, const File& file, std::optional<int> quiverMax) {
    return write(linesOf(reports::exports::setsInOrder(round), quiverMax), file);
}
bool XLogicCSV::eventToCSV(const XLogicEvent& event, const File& file, std::optional<int> quiverMax) {
    return write(linesOf(reports::exports::setsInOrder(event), quiverMax), file);
}
