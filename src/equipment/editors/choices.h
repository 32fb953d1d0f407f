#pragma once

#include <optional>
#include <vector>

#include "XDCommon/texts/XDText.h"
#include "data/enums.h"
#include "model/equipment/XLogicShaft.h"

// Radio buttons below their headings. They only hold the choice, which may be empty at first.
namespace equipment {

// A heading with a star, which marks a required field.
constexpr double headingRoom = 20;
void addFieldHeading(XD& group, const std::string& text, double width, double x = 0);

// The types of bow on the left, left- or right-handed on the right.
class BowChoices final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
    };
    explicit BowChoices(const Options&);

    std::optional<XEnumBowType> bowType;
    std::optional<XEnumHandednessType> handedness;
};

class ShaftChoice final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
        std::vector<Ptr<XLogicShaft>> shafts{};
    };
    explicit ShaftChoice(const Options&);

    Ptr<XLogicShaft> shaft;
};

}  // namespace equipment
