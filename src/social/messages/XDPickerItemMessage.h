#pragma once

#include "display/cards/ContentCard.h"
#include "model/people/conversations.h"

// The card of a message. While it is selected, its sender can delete it.
class XDPickerItemMessage final : public ContentCard {
public:
    struct Options {
        Required<Ptr<XLogicMessage>> msgDAO;  // the message that the card shows
        Required<Uuid> userUUID;              // the reader
        Required<double> maxWidth;            // of the list
    };
    explicit XDPickerItemMessage(const Options&);

    const Uuid& uuid() const { return msgDAO_->uuid; }
    void show(Ptr<XLogicMessage>);  // after the cloud service has changed it

private:
    CardContent content() override;
    void _assertionsForSelected() override;
    void deleteMessage();

    Ptr<XLogicMessage> msgDAO_;
    const bool isMine_;
};
