#pragma once

#include "display/cards/XDisplayCardAbstract.h"
#include "platform/ReleaseAction.h"

// A bullet, a name, and under it a description.
class XDisplayCardSimpleListing final : public XDisplayCardAbstract {
public:
    static constexpr double idealHeight = 40;

    struct Options {
        Required<double> width;
        double height = idealHeight;
        std::string name{}, description{};
        ReleaseAction onEditCallback{}, onDeleteCallback{};  // each of them adds its button
    };
    explicit XDisplayCardSimpleListing(const Options&);
};
