#pragma once

#include "XDCommon/XD.h"
#include "app/routes/menu.h"
#include "base/storage/BuildSettings.h"

// Who supports the app, with their pages; and how to become one of them, if this build has an address for
// that.
class XDWidgetSponsors final : public XD {
public:
    using Route = route::XDWidgetSponsors;
    XDWidgetSponsors(const Route&, ui::Size room);

private:
    double addInvitation(double y);
    Ptr<XD> createSponsorWidget(const BuildSettings::Sponsor&) const;

    ui::Size room_;
};
