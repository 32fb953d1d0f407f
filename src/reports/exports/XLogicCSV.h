#pragma once

#include <optional>

#include "base/storage/files.h"

class XLogicEvent;
class XLogicRound;
class XLogicSet;

// Writes every arrow into a file for spreadsheets, with a line for each end, in the order of
// "XLogicToHTML.h". false: it cannot be written, and the log says why.
namespace XLogicCSV {

bool setToCSV(XLogicSet&, const File&, std::optional<int> quiverMax);
bool roundToCSV(const XLogicRound&, const File&, std::optional<int> quiverMax);
bool eventToCSV(const XLogicEvent&, const File&, std::optional<int> quiverMax);

}  // namespace XLogicCSV
