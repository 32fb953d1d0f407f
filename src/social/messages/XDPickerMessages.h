#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "data/signals.h"
#include "model/people/conversations.h"

class XDPickerItemMessage;

// A conversation. The newest message is the last, and selected. Showing messages marks them as read. New ones
// are added as they arrive, and while this shows, the cloud service is asked for them more often.
class XDPickerMessages final : public XDPickerVerticalCards {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<Uuid> userUUID, toUUID;  // the reader; the other user or the match
    };
    explicit XDPickerMessages(const Options&);

    void assertNewItem(const Uuid& message);  // adds it at the end, and selects it

private:
    Ptr<XDPickerItemMessage> createPickerItem(Ptr<XLogicMessage>) const;

    void itemSelected(XDPickerItem&) override;
    void serverChangeEvent(const RecordChange&);
    bool belongsHere(const Uuid& message) const;
    void showChanges();

    const Uuid userUUID_, toUUID_;
    bool isInitialLoad_ = true;
    std::vector<Uuid> changes_;  // made by the cloud service, and not shown yet
};
