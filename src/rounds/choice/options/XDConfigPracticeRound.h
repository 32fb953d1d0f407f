/*
 * Declares a widget that works on its own copy of the round options. The caller creates it with a
 * width and an offer, lets the archer edit, and collects the result through getOptions().
 */
#pragma once

#include "XDCommon/XD.h"
#include "rounds/choice/options/optionRules.h"

namespace rounds {
class OptionToggles;
}

class XDKeywordValue;
class XLogicDistance;
class XLogicFace;
class XLogicScoringStyle;

// Where the archer sets up a practice session, beginning with the options of the last one.
class XDConfigPracticeRound final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
        rounds::Offer offer;
    };
    explicit XDConfigPracticeRound(const Options&);

    RoundOptions getOptions();  // and remembers them

private:
    // `ask` runs for a press on the button as well as on the row.
    Ptr<XDKeywordValue> addRow(const std::string& keyword, const std::string& button, double width,
                               void (XDConfigPracticeRound::*ask)());
    void addAdvancedPart();
    void update();
    void updateAdvancedPart();

    void handleUpdateFace();
    void handleUpdateDistance();
    void handleUpdateScoringStyle();

    Ptr<XLogicFace> getFace() const;
    Ptr<XLogicDistance> getDistance() const;
    Ptr<XLogicScoringStyle> getScoringStyle() const;

    double width_;
    rounds::Offer offer_;
    // The one source for what the controls show. The four advanced flags are off while isAdvanced
    // is false.
    RoundOptions options_;
    Ptr<XD> column_, picture_, advancedPart_, seconds_;
    // Two groups: the timer stands apart from the other flags.
    std::vector<Ptr<rounds::OptionToggles>> toggles_;
    Ptr<XDKeywordValue> face_, distance_, style_;
};
