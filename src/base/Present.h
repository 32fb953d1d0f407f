#pragma once

namespace present {
[[noreturn]] void absent(const char* where);
[[noreturn]] void twice(const char* where);
}  // namespace present

// A singleton with an owner, who makes and ends it: `class Stage : public Present<Stage>`. A second one at
// the same time throws, and so does `get` while there is none.
template <class T>
class Present {
public:
    Present(const Present&) = delete;

    static T* orNone() { return static_cast<T*>(now_); }
    static T& get() {
        if (!now_) present::absent(__PRETTY_FUNCTION__);
        return *orNone();
    }

protected:
    Present() {
        if (now_) present::twice(__PRETTY_FUNCTION__);
        now_ = this;
    }
    ~Present() { now_ = nullptr; }

private:
    static inline Present* now_ = nullptr;
};
