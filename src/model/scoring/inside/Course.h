#pragma once

#include "model/scoring/XLogicSet.h"

namespace model {

// The way through an end-set. Each kind of course has its own. Any end that it names may be nullptr.
class Course {
public:
    static std::unique_ptr<const Course> of(const XLogicSet&);

    explicit Course(const XLogicSet& set) : set_(set) {}
    virtual ~Course() = default;

    virtual Ptr<XLogicEnd> next(const XLogicEnd&) const;
    virtual Ptr<XLogicEnd> before(const XLogicEnd&) const;
    virtual Ptr<XLogicEnd> current() const;               // where the archer has left off
    virtual bool isOverAt(const XLogicEnd&) const;        // nothing comes next, nor can an end be added
    virtual bool numbersAsShot() const { return false; }  // archers begin at different stations
    virtual EndChoice choiceAt(const XLogicEnd&) const { return EndChoice::Nothing; }

    std::vector<Ptr<XLogicEnd>> asShot() const;  // then those that are left

protected:
    Ptr<XLogicEnd> beside(const XLogicEnd&, int step, const std::vector<Ptr<XLogicEnd>>& order) const;

    const XLogicSet& set_;
};

}  // namespace model
