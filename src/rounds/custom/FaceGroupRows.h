#pragma once

#include <functional>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "rounds/custom/RoundDraft.h"

class XDLaunchPoint;

namespace rounds {

// On the first page of a wizard: the kind of faces of the round, and how they are scored.
class FaceGroupRows final : public XDLayoutVertical {
public:
    struct Options {
        Required<double> maxWidth;
        RoundDraft& draft;  // edited in place
        std::vector<Ptr<XLogicFaceGroup>> (*choices)();
        std::string hint;                // about the kind of faces
        bool offersSingleStyle = false;  // false: a toast says so where the faces have only one style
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
