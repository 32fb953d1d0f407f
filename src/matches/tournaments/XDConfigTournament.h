#pragma once

#include "XDCommon/rows/XDLaunchPoint.h"
#include "base/Scope.h"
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

    // In a pop-up of its own; `closed` follows once all is stored.
    static void open(Scope& owner, const Uuid& tournament, std::function<void()> closed);

private:
    Ptr<XLogicTournament> tournament() const;  // nullptr: it is gone
    void updateTextFields();

    void editName();
    void editDescription();
    void editLocation();

    const Options options_;
    Ptr<XDLaunchPoint> name_, description_, location_;
};
