#pragma once

#include <functional>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "rounds/custom/RoundDraft.h"

class XDLaunchPoint;

namespace rounds {

// The rows for the kind of faces and the scoring style, on the first page of a wizard.
class FaceGroupRows final : public XDLayoutVertical {
public:
    struct Options {
        Required<double> maxWidth;
        RoundDraft& draft;  // edited in place
        std::vector<Ptr<XLogicFaceGroup>> (*choices)();
        std::string hint;                // about the kind of faces
        bool offersSingleStyle = false;  // false: where there is only one style, a toast says so
        std::function<void()> changed{};
    };
    explicit FaceGroupRows(const Options&);

private:
    void updateTextFields();
    void handleUpdateTargetGroup();
    void handleUpdateScoringStyle();

    Options options_;
    Ptr<XDLaunchPoint> group_, style_;
    Ptr<XD> picture_;
};

}  // namespace rounds
