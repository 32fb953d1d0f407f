#pragma once

#include "data/conversations.h"
#include "display/cards/ContentCard.h"

// The card of a message. While it is selected, its sender can delete it.
class XDPickerItemMessage final : public ContentCard {
public:
    struct Options {
        data::MessageRow msgDAO;
        Required<Uuid> userUUID;    // the reader
        Required<double> maxWidth;  // of the list
    };
    explicit XDPickerItemMessage(const Options&);

    const Uuid& uuid() const { return msgDAO_.uuid; }
    void show(data::MessageRow);  // after the cloud service has changed it

private:
    CardContent content() override;
    void _assertionsForSelected() override;
    void deleteMessage();

    data::MessageRow msgDAO_;
    const bool isMine_;
};
