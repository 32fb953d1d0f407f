#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "base/Uuid.h"
#include "data/enums.h"
#include "data/sync/ServerLink.h"

class XDButton;
class XDText;

// A friend whom the owner of a match can invite, or uninvite.
class XDPickerItemUserInvite final : public XDPickerItem {
public:
    struct Invitation {
        Required<Uuid> archer, match;
        Required<XEnumArcherMatchStatus> status;
    };
    XDPickerItemUserInvite(Invitation, const Options&);

private:
    void render() override;
    void updateValues() override;
    void renderComplete() override { fadeIn(300); }
    void derender() override;

    void ask(bool (&send)(const Uuid& match, const Uuid& archer, Replies), const char* failureKey);
    void showStatus(const std::string&);

    Invitation invitation_;
    bool isAsking_ = false;
    Ptr<XDText> status_;
    Ptr<XDButton> inviteButton_, uninviteButton_;  // at most one is visible
};
