#pragma once

#include "XDCommon/XD.h"
#include "base/Uuid.h"

class XDTabPanelAnimals;
class XLogicAnimal;
class XLogicDistance;
class XLogicEnd;

// Asks for the animal at a station of a 3D course, and for its distance if the course is marked.
class XDWidgetEdit3DEnd final : public XD {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<Uuid> setEnd;  // must be one that `canSetAnimal`
    };
    explicit XDWidgetEdit3DEnd(const Options&);

    bool canSubmit();  // stores the choice; false: there is none, or the end may no longer be changed

private:
    double addDistanceEntry(double width, double y);  // returns its bottom
    void addAnimals(const XLogicEnd&, ui::Size, double y);
    Ptr<XLogicDistance> chosenDistance() const;

    Uuid setEnd_;
    std::string unit_;  // empty: the distance is not asked for
    int unitCount_ = 0;
    std::vector<Ptr<XDTabPanelAnimals>> animals_;  // by maker
    Ptr<XLogicAnimal> selectedAnimal_;
};
