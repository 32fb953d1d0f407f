#pragma once

#include "display/cards/XDisplayCardAbstract.h"
#include "matches/standings/standings.h"

// An archer's round in a match, as a row of a table.
class XDisplayCardMatchArcher final : public XDisplayCardAbstract {
public:
    struct Options {
        Required<matches::Standing> round;
        Required<double> width, height;
    };
    explicit XDisplayCardMatchArcher(const Options&);
};
