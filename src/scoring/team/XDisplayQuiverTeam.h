#pragma once

#include "model/scoring/TeamEnd.h"
#include "scoring/quiver/XDisplayQuiver.h"

// The tray of a team: each member's picture, with the slots of that member beside it.
class XDisplayQuiverTeam final : public XDisplayQuiver {
public:
    static bool canShow(const TeamEnd&);  // the slots of each member fit beside the member's picture
    static scoring::Tray trayOf(const TeamEnd&, double width);

    struct Options {
        XDisplayQuiver::Options quiver;
        TeamEnd team;
    };
    explicit XDisplayQuiverTeam(const Options&);
};
