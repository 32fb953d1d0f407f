#pragma once

#include "XDCommon/XD.h"
#include "app/routes/journal.h"
#include "journal/pictures/utilsMedia.h"
#include "sharing/results/PicturePosts.h"

class XDLayoutHorizontal;
class XLogicEnd;

// The one picture of an end, under buttons that take, replace, delete and send it.
class XDWidgetEndSetMedia final : public XD {
public:
    using Route = route::XDWidgetEndSetMedia;
    XDWidgetEndSetMedia(const Route&, ui::Size room);

private:
    void addEditGroup();
    void addSocialGroup(double right);
    void updatePicture();  // also before each change: its file may have gone meanwhile

    void newPicture(void (*from)(Scope&, utilsMedia::NewPicture));
    Ptr<ui::Group> addPhotoCaption(const ui::NodeRef& photo) const;
    void replace(const std::optional<Uuid>& before, XLogicMedia& taken);
    void pictureDelete();

    Ptr<XLogicEnd> currentEnd() const;   // looked up each time, since the picker suspends the app
    Ptr<XLogicEnd> endToChange() const;  // nullptr: it is locked or gone, and the archer has been told

    const Uuid endUUID_;
    const ui::Size area_;
    Ptr<XDLayoutHorizontal> social_;  // while there is a picture
    PicturePosts posts_{scope_};
    Ptr<ui::Group> shown_;         // its origin is the middle of the area
    std::optional<Uuid> picture_;  // the one that is shown
};
