/*
 * Declares the page on which a round type's options are adjusted. It copies the options it is
 * given and exposes the edited state by reference, so the caller's own object never changes.
 */
#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "rounds/choice/options/optionRules.h"

namespace rounds {

class OptionToggles;
class RoundSetRow;

}  // namespace rounds

class XDLaunchPoint;
class XLogicFaceGroup;
class XLogicScoringStyle;

// Shows a round type, and lets the archer adjust how it is shot this time.
class XDisplayRoundTypeOptions final : public XDLayoutVertical {
public:
    struct Options {
        Required<double> maxWidth;
        Required<Ptr<XLogicRoundType>> roundType;
        Required<RoundOptions> roundOptions;  // from `roundOptionsFor`
        bool advancedMode = false;            // shows the controls of `offer`
        rounds::Offer offer{};
    };
    explicit XDisplayRoundTypeOptions(const Options&);

    // Refers to a member: copy the result if it is needed after this widget is gone.
    const RoundOptions& roundOptions() const { return options_; }

private:
    void addTitle(const XLogicRoundType&);
    Ptr<XDLaunchPoint> addRow(const std::string& heading, const std::string& button, std::function<void()>);
    void addToggles();
    void update();

    void handleToggle(rounds::Flag, bool on);
    void changeMatchOpponentStyle();
    void adjustScoringStyle();
    Ptr<XLogicScoringStyle> getScoringStyle() const;

    // The rows in sets_ hold references into its endSetOptions.
    RoundOptions options_;
    rounds::Offer offer_;
    Ptr<XLogicFaceGroup> faceGroup_;
    // opponent_ is null unless the round is match play.
    Ptr<XDLaunchPoint> opponent_, style_;
    // Null outside advanced mode.
    Ptr<rounds::OptionToggles> toggles_;
    std::vector<Ptr<rounds::RoundSetRow>> sets_;
};
