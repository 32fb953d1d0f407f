#pragma once

#include <optional>
#include <vector>

#include "XDCommon/texts/XDText.h"
#include "data/enums.h"
#include "model/equipment/XLogicShaft.h"

// Radios under their headings. They only remember what is chosen, which at first may be nothing.
namespace equipment {

// Over what must be filled in, with the star that says so.
constexpr double headingRoom = 20;
void addFieldHeading(XD& group, const std::string& text, double width, double x = 0);

// The types of bow on the left, the hands on the right.
class BowChoices final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
        std::optional<XEnumBowType> bowType{};
        std::optional<XEnumHandednessType> handedness{};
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
        std::optional<Uuid> chosen{};
    };
    explicit ShaftChoice(const Options&);

    Ptr<XLogicShaft> shaft;
};

}  // namespace equipment
