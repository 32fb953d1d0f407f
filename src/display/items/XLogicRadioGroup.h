#pragma once

#include <algorithm>
#include <functional>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Scope.h"
#include "base/basics.h"
#include "platform/Node.h"

// Components of which at most one is selected. A member has `isSelected()` and `setSelected(bool)`. If it
// shows an explanation when it is selected, `setSelected` has `suppressExplanation` as a second parameter.
template <class Member>
class XLogicRadioGroup {
public:
    explicit XLogicRadioGroup(std::function<void(Member&)> selectCallback = {})
        : selectCallback_(std::move(selectCallback)) {}

    void assertMember(const Ptr<Member>& member) {  // a tap selects it
        members_.push_back(member);
        member->onTap(scope_.guard([this, &tapped = *member](const ui::Tap&) {
            selectMember(tapped);
            return true;
        }));
    }

    // A touch listener for a member that shall be selected wherever the touch ends.
    bool touch(const ui::Touch& touch) {
        if (touch.phase == ui::Phase::Began) touch.target->takeFocus();
        if (touch.phase == ui::Phase::Began || touch.phase == ui::Phase::Moved) return true;
        touch.target->releaseFocus();
        if (const auto member = first([&](const Member& one) { return &one == touch.target; }))
            selectMember(*member);
        return true;
    }

    void selectMember(Member& item, bool suppressExplanation = false) {
        const bool isNews = !item.isSelected();
        for (const Ptr<Member>& member : members_) {
            const bool isIt = member.get() == &item;
            if (!isIt && !member->isSelected()) continue;
            if constexpr (requires { member->setSelected(isIt, suppressExplanation); })
                member->setSelected(isIt, suppressExplanation);
            else
                member->setSelected(isIt);
        }
        if (isNews && selectCallback_) selectCallback_(item);
    }

    void selectItemWithId(std::string_view id, bool suppressExplanation = false) {
        if (const auto member = first([&](const Member& one) { return one.box().id == id; }))
            selectMember(*member, suppressExplanation);
    }

    Ptr<Member> getSelectedMember() const {  // or nullptr
        return first([](const Member& one) { return one.isSelected(); });
    }

    void clean() {  // removes the members
        for (const Ptr<Member>& member : std::exchange(members_, {})) member->remove();
        selectCallback_ = {};
    }

private:
    Ptr<Member> first(auto isIt) const {
        const auto found = std::ranges::find_if(members_, [&](const auto& member) { return isIt(*member); });
        return found == members_.end() ? nullptr : *found;
    }

    std::vector<Ptr<Member>> members_;
    std::function<void(Member&)> selectCallback_;
    Scope scope_;
};
