#pragma once

class XLogicRound;

bool canBeScored(const XLogicRound&);  // false: this version has no screen for its kind
