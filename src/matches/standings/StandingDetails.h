#pragma once

#include "XDCommon/XD.h"
#include "matches/standings/standings.h"

namespace matches {

// What a card shows of an archer in a match: the name, a row for each end-set, and the total.
class StandingDetails final : public XD {
public:
    struct Options {
        Required<Standing> standing;
        Required<double> maxWidth;  // of the card
    };
    explicit StandingDetails(const Options&);

    static double heightFor(const Standing&);

private:
    void addEndSet(const Standing::EndSet&, double y, double right);
};

}  // namespace matches
