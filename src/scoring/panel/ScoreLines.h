#pragma once

#include "display/XDisplayItem.h"
#include "platform/shapes.h"

class XLogicEnd;
class XLogicSet;

namespace scoring {

// The totals of an end and its end-set, and beneath them those of the round or the state of the match.
class ScoreLines final : public XDisplayItem {
public:
    ScoreLines(const XLogicSet&, double maxWidth);

    void show(const XLogicEnd&);

private:
    enum class Third { None, Round, Match };
    bool write(int line, const std::string&);  // false: the line has not changed

    Third third_ = Third::None;
    double room_ = 0;
    std::vector<Ptr<ui::Text>> values_;
};

}  // namespace scoring
