#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "data/signals.h"
#include "model/people/conversations.h"

class XDPickerItemMessage;

// A conversation, the newest message last, and selected. To show it is to read it. What arrives while it
// shows is added at once; the service is asked for news more often.
class XDPickerMessages final : public XDPickerVerticalCards {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<Uuid> userUUID, toUUID;  // who reads; the other user, or the match
    };
    explicit XDPickerMessages(const Options&);

    void assertNewItem(const Uuid& message);  // at the end, and selected

private:
    static XDPicker::Options listOf(const Options&, XDPickerMessages*);
    Ptr<XDPickerItemMessage> createPickerItem(Ptr<XLogicMessage>) const;

    void itemSelected(XDPickerItem&);
    void serverChangeEvent(const RecordChange&);
    bool isSaidHere(const Uuid& message) const;
    void showChanges();

    const Uuid userUUID_, toUUID_;
    bool isInitialLoad_ = true;
    std::vector<Uuid> changes_;  // by the service, and not yet shown
};
