#pragma once

#include "XDCommon/XD.h"
#include "matches/standings/standings.h"

namespace matches {

// What a card tells of an archer in a match: who it is, each end-set in a row, and the total.
class StandingFace final : public XD {
public:
    struct Options {
        Required<Standing> standing;
        Required<double> maxWidth;  // of the card
    };
    explicit StandingFace(const Options&);

    static double heightFor(const Standing&);

private:
    void addEndSet(const Standing::EndSet&, double y, double right);
};

}  // namespace matches
