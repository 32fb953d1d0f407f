#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "data/enums.h"
#include "data/settings/Setting.h"
#include "data/signals.h"
#include "social/relations/XDPickerItemRelation.h"

// Lists a user's relations of one type, unanswered requests first. It follows the changes of the cloud
// service, and remembers which card was selected.
class XDPickerUser final : public XDPickerVerticalCards {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<Uuid> userUUID;
        Required<XEnumRelationType> relationTypeEnum;
        std::string noPickerItemsMessage{};
    };
    explicit XDPickerUser(const Options&);

    void update();

private:
    void itemSelected(XDPickerItem&) override;
    void selectRemembered();
    void recordHasChanged(const RecordChange&);

    const Uuid user_;
    const XEnumRelationType type_;
    const Setting<Uuid> lastSelected_;
    bool isInitialLoad_ = true;
    Timer update_{};
};
