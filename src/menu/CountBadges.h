#pragma once

#include <string_view>
#include <vector>

#include "XDCommon/XD.h"
#include "base/Scope.h"
#include "platform/shapes.h"

class XDButton;

namespace menu {

// The badges on the menu's buttons: how many messages are unread there, and how many requests wait for an
// answer.
class CountBadges {
public:
    Ptr<XD> on(const Ptr<XDButton>&, std::string_view name, double edge);  // as large as the button alone
    void follow(Scope&);  // counts now, and after each batch of changes by the service

private:
    struct Kind;
    static const Kind kinds[];
    struct Badge {
        const Kind* kind;
        ui::NodeRef view;
        std::shared_ptr<ui::Text> count;
    };
    void update() const;

    std::vector<Badge> badges_;
    Timer update_{};
};

}  // namespace menu
