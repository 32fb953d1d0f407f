#pragma once

#include <set>

#include "XDCommon/XD.h"
#include "base/Uuid.h"

// A list of people, of whom a tap chooses each, or leaves them out again. Its host asks when it is done:
// `popup.content<XDWidgetSelectUsers>().selected()`.
class XDWidgetSelectUsers final : public XD {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        std::vector<Uuid> users{};
        std::set<Uuid> selected{};  // already
        std::string noUsers{};      // stands in for an empty list
    };
    explicit XDWidgetSelectUsers(const Options&);

    const std::set<Uuid>& selected() const { return selected_; }

private:
    std::set<Uuid> selected_;
};
