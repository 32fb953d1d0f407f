#pragma once

#include <optional>

#include "base/storage/files.h"

class XLogicEvent;
class XLogicRound;
class XLogicSet;

// Every arrow for a spreadsheet: a line an end, in the order of the summaries in "XLogicToHTML.h". false: not
// written, and the log tells why.
namespace XLogicCSV {

bool setToCSV(XLogicSet&, const File&, std::optional<int> quiverMax);
bool roundToCSV(const XLogicRound&, const File&, std::optional<int> quiverMax);
bool eventToCSV(const XLogicEvent&, const File&, std::optional<int> quiverMax);

}  // namespace XLogicCSV
