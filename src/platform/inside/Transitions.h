#pragma once

#include <memory>

#include "base/Present.h"
#include "platform/transitions.h"

namespace ui {

double eased(Ease, double part);  // of the way, after a part of the time

// Who drives which property: a newer transition takes it over, the end of its target ends it.
class Transitions : public Present<Transitions> {
public:
    Transitions();
    ~Transitions();

    void gone(Movable&);  // it has left the tree, or is no more

private:
    friend Timer to(Scope&, Movable&, Move);
    struct Inside;
    std::unique_ptr<Inside> inside_;
};

}  // namespace ui
