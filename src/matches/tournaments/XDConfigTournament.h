#pragma once

#include "XDCommon/rows/XDLaunchPoint.h"
#include "base/Uuid.h"

class XLogicTournament;

// The name, description and place of a tournament. Each answer is stored at once.
class XDConfigTournament final : public XD {
public:
    struct Options {
        Required<Uuid> tournament;
        Required<double> maxWidth;
    };
    explicit XDConfigTournament(const Options&);

private:
    Ptr<XLogicTournament> tournament() const;  // nullptr: it is gone
    void updateTextFields();

    void editName();
    void editDescription();
    void editLocation();

    const Options options_;
    Ptr<XDLaunchPoint> name_, description_, location_;
};
