#pragma once

#include "app/routes/journal.h"
#include "display/scenes/PaperScene.h"
#include "journal/gallery/OverlayMediaSwiper.h"
#include "journal/pictures/utilsMedia.h"
#include "sharing/results/PicturePosts.h"

class XDLayers;
class XDMediaItemDetails;
class XDPicker;
class XDPlayerPhoto;
class XDPlayerVideo;
struct RecordChange;

// The gallery: a strip of all pictures and videos, with the selected one above it and its details below.
class SceneMedia final : public PaperScene<route::SceneMedia> {
public:
    SceneMedia();

    void open(const Route&) override;
    void didShow() override;
    void willHide() override;

private:
    using Card = Ptr<XDPickerItemMedia>;

    void addActionRow();
    void addPlayers(ui::Size);
    void createPicker();
    void pickerItemSelected(const Card&);  // nullptr: none is selected

    void newPicture(void (*from)(Scope&, utilsMedia::NewPicture));
    void fullScreenSelectedMedia();
    Card swipeHandler(MediaSwipe);  // selects the neighbour; nullptr: there is none
    void tagCurrentMedia();
    void filterMedia();
    void deleteMedia();
    void share(const ui::Node& shareButton);
    void emailSelectedItem();
    void serverChangeEvent(const RecordChange&);

    void select(XDPickerItemMedia&);
    void removeCard(const Uuid& media);
    bool removeIfLost(const XDPickerItemMedia&);
    Card cardOf(const std::optional<Uuid>& media) const;
    Card selectedPickerItem() const;
    // Read again, since the record of a card may be older than a suspend.
    Ptr<XLogicMedia> selectedMedia() const;

    Uuid archerUUID_;
    double stripTop_ = 0;
    Ptr<XDLayers> players_;
    Ptr<XDPlayerPhoto> photo_;
    Ptr<XDPlayerVideo> video_;
    Ptr<XDPicker> swipePicker_;  // only while the screen is shown
    Ptr<XDMediaItemDetails> mediaDetails_;
    PicturePosts posts_{scope_};
};
