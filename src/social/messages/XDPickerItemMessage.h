#pragma once

#include "display/cards/ContentCard.h"
#include "model/people/conversations.h"

// The card of a message. While it is selected its own sender can delete it.
class XDPickerItemMessage final : public ContentCard {
public:
    struct Options {
        Required<Ptr<XLogicMessage>> message;
        Required<Uuid> userUUID;    // who reads
        Required<double> maxWidth;  // of the list
    };
    explicit XDPickerItemMessage(const Options&);

    const Uuid& uuid() const { return message_->uuid; }
    void show(Ptr<XLogicMessage>);  // what the service has made of it

private:
    CardContent content() override;
    void _assertionsForSelected() override;
    void deleteMessage();

    Ptr<XLogicMessage> message_;
    const bool isMine_;
};
