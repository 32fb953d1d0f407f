/*
 * Builds the media gallery, where the strip's selected card is the shared state and the player,
 * the details and the stored last selection follow it. Each opening makes a new strip from the
 * records that pass the tag filter. Taps, swipes and new pictures select a card in the strip,
 * whose callback ends in pickerItemSelected. The actions then fetch the selected record again from
 * the database, because it may have changed or gone since its card was made. The strip exists from
 * open until willHide, so the methods that use it must run between those two.
 */
#include "journal/gallery/SceneMedia.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayers.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/lists/XDPickerHorizontal.h"
#include "XDCommon/media/XDPickerItemMedia.h"
#include "XDCommon/media/XDPlayerPhoto.h"
#include "XDCommon/media/XDPlayerVideo.h"
#include "XDCommon/popups/XDBlockingMultiButton.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "data/settings/appLocalPersistence.h"
#include "data/signals.h"
#include "display/dialogs/choices/XDisplayBlockingDialogCheckboxChoices.h"
#include "display/dialogs/choices/XDisplayBlockingDialogRadioChoice.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "journal/gallery/XDMediaItemDetails.h"
#include "journal/gallery/erasePicture.h"
#include "platform/sys.h"
#include "sharing/results/utilsSocial.h"

namespace {

using Subject = XEnumMediaSubjectType;

// The 36 units between actionRowTop and playersTop are the room for the row of buttons.
constexpr double actionRowTop = 50, playersTop = 86, stripHeight = 70, sideMargin = 2;

// A global preference, so the choice outlives this scene. It is empty when nothing is selected.
const Setting<std::optional<Uuid>> lastSelectedMediaItem{
    appLocalPersistence::globalPreference("lastSelectedMediaItem")};

// The strip is filled only with cards made here, and the static casts to XDPickerItemMedia further
// down rely on that.
Ptr<XDPickerItemMedia> createMediaPickerItem(const Ptr<XLogicMedia>& media) {
    return std::make_shared<XDPickerItemMedia>(
        XDPickerItemMedia::Options{.card = {.maxWidth = 60,
                                            .maxHeight = 60,
                                            .style = styles::cardDefault,
                                            .styleWarning = styles::cardWarning},
                                   .media = media});
}

// Keeps the order of the records. A tag that occurs twice in the filter does no harm, since a
// record needs just one match.
XDPickerItem::List cardsThatPassTheFilter(const XLogicMedia::List& all) {
    std::vector<Subject> inView = appLocalPersistence::getMediaFilterSetting();
    inView.push_back(Subject::UNTAGGED);  // so a new picture is always shown
    XDPickerItem::List cards;
    for (const auto& media : all)
        if (std::ranges::count(inView, media->mediaSubjectTypeEnum) > 0)
            cards.push_back(createMediaPickerItem(media));
    return cards;
}

// The text keeps 20 units free on both sides, so a panel 300 wide gives it lines of 260.
ui::NodeRef buildSelectSomething(ui::Size size) {
    const auto panel = ui::group();
    panel->add(styles::buttonBoxStyle.box(size));
    panel->add(ui::text({.text = tr("noMediaItemSelected"),
                         .at = {size.w / 2, size.h / 2},
                         .font = BoldFontName,
                         .fontSize = 16,
                         .width = size.w - 40,
                         .align = ui::Align::Centre,
                         .color = "VERY_DARK_ORANGE"}));
    return panel;
}

}  // namespace

// Lays the page out from the bottom up, because the height of the details is known only once they
// are built. The strip goes above them and the players get what is left. With detailsTop at 400,
// the strip starts at 400 - 70 - 5 = 325 and the players are 325 - 8 - 86 = 231 high.
SceneMedia::SceneMedia() : PaperScene({.title = tr("media"), .profileCallback = XDProfileButton::DEFAULT}) {
    const double inner = width - 2 * sideMargin;
    addActionRow();
    mediaDetails_ = page->add<XDMediaItemDetails>({.maxWidth = inner});
    const double detailsTop = height - 2 - mediaDetails_->measure().h;
    mediaDetails_->moveTo(sideMargin, detailsTop);
    stripTop_ = detailsTop - stripHeight - 5;
    addPlayers({inner, stripTop_ - 8 - playersTop});
}

void SceneMedia::addActionRow() {
    const auto row = page->add<XDLayoutHorizontal>(
        {.maxWidth = width - 2 * sideMargin, .layoutStyle = XDLayoutHorizontal::distributeHorizontal},
        {sideMargin, actionRowTop});
    // Without a camera the row has just the other two buttons, and distributeHorizontal spreads
    // whatever is there.
    if (sys::has(sys::Source::Camera))
        row->appendItem(
            XDButton::getButton("CAMERA", [this] { newPicture(utilsMedia::newPictureFromCamera); }));
    row->appendItem(
        XDButton::getButton("GALLERY", [this] { newPicture(utilsMedia::newPictureFromGallery); }));
    row->appendItem(XDButton::getButton("FILTER", [this] { filterMedia(); }));
}

void SceneMedia::addPlayers(ui::Size size) {
    // The players need to know only whether there was a neighbour. The new picture reaches them
    // through the selection, not through this result.
    const auto swipe = [this](MediaSwipe way) { return swipeHandler(way) != nullptr; };
    const XDPlayer::Options options{.maxWidth = size.w,
                                    .maxHeight = size.h,
                                    .fullScreenCallback = [this] { fullScreenSelectedMedia(); },
                                    .swipeCallback = swipe,
                                    .tagMediaCallback = [this] { tagCurrentMedia(); },
                                    .shareCallback = [this](const ui::Touch& touch) { share(*touch.target); },
                                    .deleteCallback = [this] { deleteMedia(); }};
    photo_ = std::make_shared<XDPlayerPhoto>(options);
    video_ = std::make_shared<XDPlayerVideo>(options);
    // The photo player must exist by now, as the panel for no selection copies its measured size.
    players_ = page->add<XDLayers>({.layers = {{"noSelection", buildSelectSomething(photo_->measure())},
                                               {"video", video_},
                                               {"photo", photo_}}},
                                   {sideMargin, playersTop});
}

// The archer must be set before the strip is made, since the coach edition fetches by archer.
void SceneMedia::open(const Route& route) {
    archerUUID_ = *route.archerUUID;
    header->tellWhose(archerUUID_);
    createPicker();
    posts_.forget();
    recordChanged.connect(scope_, [this](const RecordChange& change) { serverChangeEvent(change); });
}

void SceneMedia::didShow() {
    scope_.keep(gQuickTabs().hide());
}

void SceneMedia::willHide() {
    // Stops the video before the scene goes, as hiding alone would not reach the player from here.
    video_->suspendVideoPlay();
    // Leaves swipePicker_ null, so that the next open finds no old strip to remove.
    std::exchange(swipePicker_, nullptr)->remove();
}

void SceneMedia::createPicker() {
    // A coach sees the media of the one archer, while other editions show all that is stored.
    const auto all = edition() == Edition::Coach ? XLogicMedia::fetchMediaForArcher(archerUUID_)
                                                 : XLogicMedia::fetchAllMedia();
    const XDPickerItem::List cards = cardsThatPassTheFilter(all);
    // Tells a strip emptied by the filter from a gallery without media: 12 records and 9 cards
    // make this true, 12 and 12 false.
    const bool hidesSome = cards.size() < all.size();  // also needed after a later deletion
    // Runs on a selection in the strip. A card whose file is gone is removed before the players
    // see it, and no click is heard then.
    const auto selected = [this](XDPickerItem&) {
        const Card card = selectedPickerItem();
        if (removeIfLost(*card)) return;
        pickerItemSelected(card);
        notices().playSound("click");
    };
    // There is an old strip when the filter changes while the scene is shown.
    if (swipePicker_) swipePicker_->remove();
    swipePicker_ = page->add<XDPickerHorizontal>(
        {.maxWidth = width - 6,
         .maxHeight = stripHeight,
         .pickerList = cards,
         .onItemSelectCallback = selected,
         .noPickerItemsMessage = hidesSome ? tr("sceneMedia_allFilteredOut") : tr("sceneMedia_empty")},
        {3, stripTop_});
    swipePicker_->name = "STRIP";

    // Must be read before pickerItemSelected(nullptr) below, which clears the setting. A
    // remembered item that was deleted or is filtered out has no card, and then nothing is
    // selected. Selecting the card is expected to run the callback above, so this branch does not
    // call pickerItemSelected itself.
    if (const Card remembered = cardOf(lastSelectedMediaItem.get())) {
        swipePicker_->selectItem(*remembered);
        swipePicker_->jumpToItem(*remembered);
        return;
    }
    pickerItemSelected(nullptr);
    if (!cards.empty()) swipePicker_->jumpToItem(*cards.back());  // the newest
}

// Brings everything outside the strip in line with the card. It does not select the card in the
// strip, so use select for that. A card whose record has been deleted is treated like no card.
void SceneMedia::pickerItemSelected(const Card& card) {
    const auto media = card ? fetch<XLogicMedia>(card->media->uuid) : nullptr;
    // Comes before the layers change, or a video could play on behind a photo.
    video_->suspendVideoPlay();
    if (!media) {
        players_->showLayer("noSelection");
    } else if (media->mediaTypeEnum == XEnumMediaType::VIDEO) {
        players_->showLayer("video");
        video_->setMedia(media);
        // The full-screen overlay also selects cards here as it swipes. The player beneath it must
        // stay silent until the overlay's exitCallback resumes it.
        if (nav().currentOverlay().empty()) video_->resumeVideoPlay();
    } else {
        players_->showLayer("photo");
        photo_->setMedia(media);
    }
    mediaDetails_->setMediaItem(media);
    mediaDetails_->visible(media != nullptr);
    lastSelectedMediaItem.set(media ? std::optional(media->uuid) : std::nullopt);
}

// The camera and the gallery differ only in the function passed as from, so both end in the same
// callback.
void SceneMedia::newPicture(void (*from)(Scope&, utilsMedia::NewPicture)) {
    const auto show = [this](const Ptr<XLogicMedia>& media) {
        const Card card = createMediaPickerItem(media);
        // The card has to be in the strip before it can be selected. It is added whatever its tag,
        // without asking the filter.
        swipePicker_->insertItem(card);
        select(*card);
    };
    from(scope_, {.archerUUID = archerUUID_,
                  .successCallback = show,
                  .imageChromeFunction = utilsMedia::photoOverlayQELWatermark});
}

void SceneMedia::fullScreenSelectedMedia() {
    if (!hasEntered()) return;  // the player reports a tap with a delay
    const Card card = selectedPickerItem();
    if (!card) return refuse();
    // removeIfLost has already told the user, so there is no second refusal.
    if (removeIfLost(*card)) return;
    video_->suspendVideoPlay();
    // The overlay keeps no list of its own. It asks swipeHandler for each neighbour, so the strip
    // moves along and shows the last viewed item when the overlay closes.
    nav().overlay(scope_, route::OverlayMediaSwiper{
                              .pickerItem = card,
                              .swipeCallback = [this](MediaSwipe way) { return swipeHandler(way); },
                              .exitCallback = [this] { video_->resumeVideoPlay(); }});
}

// If the service has deleted the shown picture, none is selected.
SceneMedia::Card SceneMedia::swipeHandler(MediaSwipe way) {
    // Right and Down go back, the other directions go on. From index 4, Right leads to 3 and Left
    // to 5.
    const int step = way == MediaSwipe::Right || way == MediaSwipe::Down ? -1 : 1;
    const Card from = selectedPickerItem();
    // The index is not checked here: from the first card, Right asks for -1, so itemAt has to
    // answer null beyond either end.
    const Card to = std::static_pointer_cast<XDPickerItemMedia>(
        from ? swipePicker_->itemAt(from->pickerIndex() + step) : nullptr);
    if (!to) refuse();
    // When the neighbour's file is lost, its card goes but the selection stays where it was, so a
    // further swipe can reach the card behind it.
    if (!to || removeIfLost(*to)) return nullptr;
    select(*to);
    return to;
}

void SceneMedia::tagCurrentMedia() {
    const auto media = selectedMedia();
    if (!media) return refuse();
    // The refusal names the present tag, to show why this item keeps it.
    if (!media->canChangeSubject())
        return refuse(tr("sceneMedia_cannotChangeTag", getDisplayString(media->mediaSubjectTypeEnum)));

    // Holds the uuid and not the record, which may be deleted while the dialog is open. The record
    // is then fetched again before the tag is stored.
    const auto tag = [this, uuid = media->uuid](const std::optional<Subject>& subject) {
        const auto stored = fetch<XLogicMedia>(uuid);
        if (!stored) return refuse(tr("picture_lost"), 2000);
        // value() throws if the dialog answers without a choice.
        stored->mediaSubjectTypeEnum = subject.value();
        stored->save();
        // Only the details are renewed. A card whose new tag is filtered out stays in the strip
        // until createPicker runs again.
        mediaDetails_->setMediaItem(selectedMedia());
    };
    nav().popup<XDisplayBlockingDialogRadioChoice<Subject>>(scope_,
                                                            {.title = tr("selectMediaTag"),
                                                             .choices = fetchSettableEnums<Subject>(),
                                                             .currentChoice = media->mediaSubjectTypeEnum,
                                                             .callOnOk = tag});
}

void SceneMedia::filterMedia() {
    const auto show = [this](const std::vector<Subject>& subjects) {
        // Must be stored first, because createPicker reads the filter from the settings and not
        // from this list.
        appLocalPersistence::setMediaFilterSetting(subjects);
        createPicker();
    };
    nav().popup<XDisplayBlockingDialogScrollingCheckboxes<Subject>>(
        scope_, {.title = tr("sceneMedia_filterTitle"),
                 .choices = fetchFilterableEnums<Subject>(),
                 .currentChoices = appLocalPersistence::getMediaFilterSetting(),
                 .callOnOk = show});
}

void SceneMedia::deleteMedia() {
    const auto media = selectedMedia();
    if (!media) return refuse();
    // Only the owner may delete an item, so a coach cannot remove a picture that belongs to an
    // archer.
    if (media->ownerUUID != db().currentUserUUID) return refuse(tr("cannotDeleteItemOwnedByAnoter"), 2000);
    // The uuid is fixed when the question is asked, so the answer applies to that picture even if
    // the selection changes meanwhile.
    confirm(scope_, tr("deletePicture"), [this, uuid = media->uuid] {
        journal::erasePicture(uuid);
        // Needed here because serverChangeEvent skips our own changes and would leave the card in
        // the strip.
        removeCard(uuid);
        header->setArcherUUID(archerUUID_);  // it may have been the profile picture
    });
}

void SceneMedia::share(const ui::Node& shareButton) {
    // The buttons look the selected item up when they are pressed, not when the popup opens.
    nav().popup<XDBlockingMultiButton>(
        scope_, {.under = topCentreOf(shareButton),
                 .row = {.buttons = {{"EMAIL", [this] { emailSelectedItem(); }},
                                     {"FACEBOOK", [this] { posts_.toFacebook(selectedMedia()); }},
                                     {"TWITTER", [this] { posts_.toTwitter(selectedMedia()); }}},
                         .buttonSize = 50}});
}

void SceneMedia::emailSelectedItem() {
    const auto media = selectedMedia();
    // Videos are refused as well, since only a picture can be sent this way.
    if (!media || media->mediaTypeEnum != XEnumMediaType::PICTURE) return refuse();
    utilsSocial::onEmailPicture(media->getPath(), tr("utilsSocial_lookieLookie"));
}

void SceneMedia::serverChangeEvent(const RecordChange& change) {
    // Our own changes are skipped because the methods that make them update the strip themselves.
    if (!change.is<XLogicMedia>() || change.origin == Origin::Ours) return;
    if (change.action == RowAction::Delete) return removeCard(change.uuid);
    // An insert that is reported twice must not give a second card. Updates are ignored, so the
    // cards keep the record they were made with.
    if (change.action != RowAction::Insert || cardOf(change.uuid)) return;
    if (const auto media = fetch<XLogicMedia>(change.uuid))
        swipePicker_->insertItem(createMediaPickerItem(media));
}

// Every selection made by code after the strip is built goes through here, so that the chosen card
// also scrolls into view.
void SceneMedia::select(XDPickerItemMedia& card) {
    swipePicker_->selectItem(card);
    swipePicker_->scrollToItem(card);
}

void SceneMedia::removeCard(const Uuid& media) {
    const Card card = cardOf(media);
    if (!card) return;
    // Asked before the deletion, which may take the selection away with the card.
    const bool wasSelected = card->isSelected();
    swipePicker_->deleteItem(*card);
    // Clears the player, the details and the remembered item, which would otherwise still show the
    // removed one.
    if (wasSelected) pickerItemSelected(nullptr);
}

// The file may have been deleted since the strip was made.
bool SceneMedia::removeIfLost(const XDPickerItemMedia& card) {
    // Returns true when the card was removed, and the caller must then stop using it. Only the
    // card goes; the record stays in the database.
    if (utilsFile::fileExists(card.media->getPath())) return false;
    refuse(tr("picture_lost"), 2000);
    removeCard(card.media->uuid);
    return true;
}

// Searches the whole strip, so swipePicker_ must not be null. An empty optional equals no uuid and
// therefore finds nothing.
SceneMedia::Card SceneMedia::cardOf(const std::optional<Uuid>& media) const {
    for (const auto& item : swipePicker_->pickerList())
        if (Card card = std::static_pointer_cast<XDPickerItemMedia>(item); card->media->uuid == media)
            return card;
    return nullptr;
}

SceneMedia::Card SceneMedia::selectedPickerItem() const {
    // Without a selection, the cast of a null pointer stays null.
    return std::static_pointer_cast<XDPickerItemMedia>(swipePicker_->selectedItem());
}

Ptr<XLogicMedia> SceneMedia::selectedMedia() const {
    const Card card = selectedPickerItem();
    return card ? fetch<XLogicMedia>(card->media->uuid) : nullptr;
}
