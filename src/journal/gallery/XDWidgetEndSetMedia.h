#pragma once

#include "XDCommon/XD.h"
#include "app/routes/journal.h"
#include "journal/pictures/utilsMedia.h"
#include "sharing/results/PicturePosts.h"

class XDLayoutHorizontal;
class XLogicEnd;

// The picture of an end, below buttons that take, replace, delete and send it.
class XDWidgetEndSetMedia final : public XD {
public:
    using Route = route::XDWidgetEndSetMedia;
    XDWidgetEndSetMedia(const Route&, ui::Size room);

private:
    void addEditGroup();
    void addSocialGroup(double right);
    void updatePicture();  // called also before each change: the file may be gone

    void newPicture(void (*from)(Scope&, utilsMedia::NewPicture));
    Ptr<ui::Group> addPhotoCaption(const ui::NodeRef& photo) const;
    void replace(const std::optional<Uuid>& before, XLogicMedia& taken);
    void pictureDelete();

    // Looked up each time, since picking a picture suspends the app.
    Ptr<XLogicEnd> currentEnd() const;
    Ptr<XLogicEnd> endToChange() const;  // nullptr: it is locked or deleted, and the archer has been told

    const Uuid endUUID_;
    const ui::Size area_;
    Ptr<XDLayoutHorizontal> social_;  // shown only with a picture
    PicturePosts posts_{scope_};
    Ptr<ui::Group> shown_;         // its origin is the centre of the area
    std::optional<Uuid> picture_;  // the one that is shown
};
