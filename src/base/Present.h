#pragma once

#include "base/Error.h"

// The one object of its kind in the present run: `class Stage : public Present<Stage>`.
template <class T>
class Present {
public:
    Present(const Present&) = delete;

    static T* orNone() { return static_cast<T*>(now_); }
    static T& get() {
        if (!now_) throw Error(std::string("used outside a run: ") + __PRETTY_FUNCTION__);
        return *orNone();
    }

protected:
    Present() {
        if (now_) throw Error(std::string("one at a time: ") + __PRETTY_FUNCTION__);
        now_ = this;
    }
    ~Present() { now_ = nullptr; }

private:
    static inline Present* now_ = nullptr;
};
