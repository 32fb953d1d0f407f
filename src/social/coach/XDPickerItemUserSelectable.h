#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "base/Uuid.h"

// A person in a list where several can be marked. The unmarked ones are pale.
class XDPickerItemUserSelectable final : public XDPickerItem {
public:
    XDPickerItemUserSelectable(const Uuid& user, bool isMarked, const Options&);

    const Uuid user;
    bool isMarked() const { return isMarked_; }
    void setMarked(bool);

private:
    void render() override;
    void renderComplete() override;
    void derender() override { mark_ = nullptr; }
    void drawMark();

    bool isMarked_;
    ui::NodeRef mark_;
    Timer fade_{};
};
