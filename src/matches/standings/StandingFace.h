#pragma once

#include "XDCommon/XD.h"
#include "matches/standings/standings.h"

// What a card tells of an archer in a match: who it is, each end-set in a row, and the total.
class StandingFace final : public XD {
public:
    struct Options {
        Required<matches::Standing> standing;
        Required<double> maxWidth;  // of the card
    };
    explicit StandingFace(const Options&);

    static double heightFor(const matches::Standing&);

private:
    void addEndSet(const matches::Standing::EndSet&, double y, double right);
};
