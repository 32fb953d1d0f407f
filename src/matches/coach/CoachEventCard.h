#pragma once

#include "base/Uuid.h"
#include "display/cards/ContentCard.h"

class XLogicTournament;

namespace matches {

// An event at which a coach scores archers. While it is selected it can be renamed, moved and deleted.
class CoachEventCard final : public ContentCard {
public:
    CoachEventCard(const Uuid&, double width, std::function<void(CoachEventCard&)> askToDelete);

    const Uuid uuid;

private:
    CardContent content() override;
    std::string preTitle() const override;
    void _assertionsForSelected() override;

    Ptr<XLogicTournament> tournament() const;  // nullptr: deleted
    void rename();

    std::function<void(CoachEventCard&)> askToDelete_;
};

}  // namespace matches
