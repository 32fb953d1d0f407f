#pragma once

#include <functional>

#include "XDCommon/lists/XDPickerItem.h"
#include "base/Uuid.h"

class XLogicNotification;
class XLogicRound;

// Somebody asks the archer to a match: they join or decline, and shoot once they have joined.
class XDPickerItemNotification final : public XDPickerItem {
public:
    struct Invitation {
        Required<Uuid> notification, currentUserUUID;
        Required<std::function<void(const Uuid& match)>> onShootCallback;
    };
    XDPickerItemNotification(Invitation, const Options&);

    bool isAnswering() const { return isAnswering_; }  // the service has yet to confirm it

private:
    void render() override;
    void updateValues() override;
    void derender() override;

    Ptr<XLogicNotification> notification() const;  // nullptr: it has gone while the card shows
    void setAnswering(bool);
    void join();
    void decline();
    void shoot() const;

    const Invitation invitation_;
    bool isAnswering_ = false;
    Ptr<XD> joinDecline_, shootButton_;  // one of them shows
};
