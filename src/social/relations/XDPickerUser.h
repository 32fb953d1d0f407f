#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "data/enums.h"
#include "data/settings/Setting.h"
#include "data/signals.h"
#include "social/relations/XDPickerItemRelation.h"

// The relations of one type that a user has, requests that wait for an answer first. It follows what the
// service changes while it shows, and begins with the card selected that was so last.
class XDPickerUser final : public XDPickerVerticalCards {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<Uuid> userUUID;
        Required<XEnumRelationType> relationTypeEnum;
        std::string noPickerItemsMessage{};
    };
    explicit XDPickerUser(const Options&);

    void update();  // to the relations as they are stored now

private:
    static XDPicker::Options listOf(const Options&, XDPickerUser*);
    void itemSelected(const XDPickerItemRelation&);
    void selectRemembered();
    void recordHasChanged(const RecordChange&);

    const Uuid user_;
    const XEnumRelationType type_;
    const Setting<Uuid> lastSelected_;
    bool isInitialLoad_ = true;
    Timer update_{};
};
