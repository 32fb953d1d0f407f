/*
 * A list card for one animal, whose pointer it keeps for as long as it lives.
 */
#pragma once

#include "display/cards/ContentCard.h"

class XLogicAnimal;

class XDPickerItemAnimal final : public ContentCard {
public:
    /* Lists that show these cards take their row height from here. */
    static constexpr double height = 52;
    XDPickerItemAnimal(Ptr<XLogicAnimal>, const Options&);

private:
    CardContent content() override;

    const Ptr<XLogicAnimal> animal_;
};
