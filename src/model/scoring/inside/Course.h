#pragma once

#include "model/scoring/XLogicEnd.h"

namespace model {

// The way through an end-set, which depends on the kind of course. nullptr: there is no such end.
class Course {
public:
    static std::unique_ptr<const Course> of(const XLogicSet&);

    explicit Course(const XLogicSet& set) : set_(set) {}
    virtual ~Course() = default;

    virtual Ptr<XLogicEnd> next(const XLogicEnd&) const;
    virtual Ptr<XLogicEnd> before(const XLogicEnd&) const;
    virtual Ptr<XLogicEnd> current() const;         // where the archer goes on
    virtual bool isOverAt(const XLogicEnd&) const;  // there is no next end, and none can be added
    // Whether archers begin at any station, so that ends get their numbers when they are shot.
    virtual bool numbersAsShot() const { return false; }
    virtual EndChoice choiceAt(const XLogicEnd&) const { return EndChoice::Nothing; }

    std::vector<Ptr<XLogicEnd>> asShot() const;  // in the order of shooting, then the others

protected:
    Ptr<XLogicEnd> beside(const XLogicEnd&, int step, const std::vector<Ptr<XLogicEnd>>& order) const;

    const XLogicSet& set_;
};

}  // namespace model
