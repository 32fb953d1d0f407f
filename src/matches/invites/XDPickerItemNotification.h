#pragma once

#include <functional>

#include "XDCommon/lists/XDPickerItem.h"
#include "base/Uuid.h"

class XLogicNotification;
class XLogicRound;

// An invitation to a match. The archer joins or declines, and can shoot after joining.
class XDPickerItemNotification final : public XDPickerItem {
public:
    struct Invitation {
        Required<Uuid> notification, currentUserUUID;
        Required<std::function<void(const Uuid& match)>> onShootCallback;
    };
    XDPickerItemNotification(Invitation, const Options&);

    bool isAnswering() const { return isAnswering_; }  // the cloud service has not confirmed it yet

private:
    void render() override;
    void updateValues() override;
    void derender() override;

    Ptr<XLogicNotification> notification() const;  // nullptr: deleted
    void setAnswering(bool);
    void join(const std::function<void(const Uuid& match)>& failed = {});
    void decline();
    void shoot();

    const Invitation invitation_;
    bool isAnswering_ = false;
    Ptr<XD> joinDecline_, shootButton_;  // only one is visible
};
