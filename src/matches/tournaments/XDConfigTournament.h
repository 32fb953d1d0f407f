#pragma once

#include "XDCommon/rows/XDLaunchPoint.h"
#include "base/Scope.h"
#include "base/Uuid.h"

class XLogicTournament;

// Edits the name, description and place of a tournament. Each change is stored at once.
class XDConfigTournament final : public XD {
public:
    struct Options {
        Required<Uuid> tournament;
        Required<double> maxWidth;
    };
    explicit XDConfigTournament(const Options&);

    // Opens it in a pop-up. `closed` runs when that has closed.
    static void open(Scope& owner, const Uuid& tournament, std::function<void()> closed);

private:
    Ptr<XLogicTournament> tournament() const;  // nullptr: deleted
    void updateTextFields();

    void editName();
    void editDescription();
    void editLocation();

    const Options options_;
    Ptr<XDLaunchPoint> name_, description_, location_;
};
