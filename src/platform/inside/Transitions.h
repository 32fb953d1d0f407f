#pragma once

#include <memory>

#include "base/Present.h"
#include "platform/transitions.h"

namespace ui {

double eased(Ease, double part);  // the part of the way done after this part of the time

// Knows which transition drives which property, so that a newer one can take it over.
class Transitions : public Present<Transitions> {
public:
    Transitions();
    ~Transitions();

    void gone(Movable&);  // it was removed or destroyed

private:
    friend Timer to(Scope&, Movable&, Move);
    struct Inside;
    std::unique_ptr<Inside> inside_;
};

}  // namespace ui
