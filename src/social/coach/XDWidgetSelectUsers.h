#pragma once

#include <set>

#include "XDCommon/XD.h"
#include "base/Uuid.h"

// A list of people, where a tap selects or deselects one. Its host reads the result with
// `popup.content<XDWidgetSelectUsers>().selected()`.
class XDWidgetSelectUsers final : public XD {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        std::vector<Uuid> users{};
        std::set<Uuid> selected{};
        std::string noUsers{};  // shown instead of an empty list
    };
    explicit XDWidgetSelectUsers(const Options&);

    const std::set<Uuid>& selected() const { return selected_; }

private:
    std::set<Uuid> selected_;
};
