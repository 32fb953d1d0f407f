#include "reports/exports/XLogicCSV.h"

#include <algorithm>
#include <cerrno>
#include <cstring>

#include "base/log.h"
#include "model/grids/ScoreSheet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "reports/exports/inside/facts.h"

namespace {

std::string field(const std::string& text) {
    if (text.find_first_of(",\"\r\n") == std::string::npos) return text;
    std::string quoted = "\"";
    for (const char letter : text) quoted += letter == '"' ? "\"\"" : std::string(1, letter);
    return quoted + '"';
}

std::string arrow(const Ptr<XLogicShot>& shot) {
    if (!shot) return "-";
    return shot->score ? shot->fetchScoreString() : "M";
}

// Its first line names the end-set and its round.
std::string linesOf(XLogicSet& set, std::optional<int> quiverMax) {
    const model::ScoreSheet sheet(set, quiverMax, model::ShotOrder::BySlot);
    std::string name = field(set.getDisplayString()), round = field(set.round()->getDisplayString());
    if (sheet.lines.empty()) return name + ",," + round + '\n';
    std::string text;
    for (const auto& line : sheet.lines) {
        text += std::exchange(name, "") + ',' + std::to_string(line.end->endOfSet) + ',' +
                std::exchange(round, "");
        for (const auto& shot : line.arrows) text += ',' + arrow(shot);
        text += ',' + std::to_string(line.sum) + ',' + std::to_string(line.runningTotal) + '\n';
    }
    return text;
}

// Without a mark at its beginning some spreadsheets read "é" as two letters.
std::string marked(const std::string& text) {
    const bool isPlain = std::ranges::all_of(text, [](unsigned char letter) { return letter < 0x80; });
    return isPlain ? text : "\xEF\xBB\xBF" + text;
}

bool write(const std::string& text, const File& file) {
    if (utilsFile::overwriteFile(file, marked(text))) return true;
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
