/*
 * Checks which picture a profile button shows: a placeholder, the archer's own file, or a copy
 * that arrives from the cloud later. PictureService takes the place of the server and keeps the
 * replies of each request, so a test decides when and with what to answer. A test that needs it
 * creates it before it gives the button a subject, since that is when the button asks.
 */
#include "XDCommon/media/XDProfileButton.h"

#include <gmock/gmock.h>

#include "data/sync/ServerLink.h"
#include "data/sync/utilsCloudState.h"
#include "model/journal/XLogicMedia.h"
#include "model/people/XLogicUser.h"
#include "support/OnScreen.h"

using data::ServerLink;

namespace {

struct PictureService final : ServerLink {
    PictureService() {
        // The role and the state are set before the service registers itself; the destructor
        // unregisters it, so no later test reaches a dead object.
        utilsCloudState::setCloudDeviceRole(utilsCloudState::cloudDeviceRole_Master);
        utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
        server(this);
    }
    ~PictureService() override { server(nullptr); }

    bool isAvailable() const override { return true; }
    bool masterPushRowToServer(std::string_view, const Uuid&, const Json&, Replies) override { return false; }
    bool masterDeleteRowFromServer(std::string_view, const Uuid&, Replies) override { return false; }
    bool withdrawFromTournament(const Uuid&, Replies) override { return false; }
    bool withdrawFromMatch(const Uuid&, Replies) override { return false; }
    // Returning true accepts the request without answering it. The kept replies can be called
    // later, and more than once.
    bool fetchImage(const Uuid&, Replies replies) override {
        asked.push_back(std::move(replies));
        return true;
    }

    std::vector<Replies> asked;
};

struct ProfileButton : testing::Test, OnScreen {
    // The block is 20 by 30 on purpose, so that a picture shown square has really been cut or
    // fitted. ASSERT_TRUE returns from the function, which is why this one must be void.
    static void paint(const File& file) { ASSERT_TRUE(ui::saveJpeg(*block(20, 30, "RED"), file)); }
    static Json replyWithPicture() {
        const File file{"sent.jpg", Folder::Temporary};
        paint(file);
        return {{"image", {{"serializedImage", utilsFile::imageFileToString(file).value()}}}};
    }
    // Only the cloud has the archer's picture.
    std::string pictureInTheCloud() {
        // No file is painted for this media, so the returned path stays empty until a reply
        // delivers the picture.
        archer->profileMediaUUID = newMedia()->uuid;
        return XLogicMedia::pictureFile(*archer->profileMediaUUID).path;
    }
    Ptr<XLogicMedia> newMedia() {
        return XLogicMedia::createNewMediaPicture(archer->uuid, XEnumMediaSubjectType::UNTAGGED,
                                                  archer->uuid);
    }
    bool shows(const std::string& path) const { return find('#' + path).has_value(); }

    const Ptr<XLogicUser> archer = fetchCurrentUser();
    const Ptr<XDProfileButton> button = show<XDProfileButton>({.size = 41});
};

}  // namespace

TEST_F(ProfileButton, ShowsThePlaceholderOfItsKindAndRefusesToEnlargeIt) {
    button->setArcherUUID(archer->uuid);
    EXPECT_TRUE(shows("unknownMedia/user.png"));
    // An empty id has its own placeholder, and the former one must be gone, not just covered.
    button->setUUID({});
    EXPECT_TRUE(shows("unknownMedia/unknown.png"));
    EXPECT_FALSE(shows("unknownMedia/user.png"));
    tap("#PROFILE");
    EXPECT_THAT(sounds(), testing::Contains("badMove"));
}

TEST_F(ProfileButton, ShowsTheNewestPictureSquareAndEnlargesIt) {
    const auto media = newMedia();
    paint(media->getPath());
    media->saveImageIcon();
    media->save();
    button->setUUID(archer->uuid);
    // A button of 41 leaves a rim of 5 on each side: 5 + 31 + 5 = 41.
    EXPECT_THAT(find('#' + media->getPath().path).value(), testing::FieldsAre(5, 5, 31, 31));

    tap("#PROFILE");
    advance(500);
    EXPECT_EQ(find('#' + media->getPath().path)->w, 150);
}

TEST_F(ProfileButton, TakesTheCopyFromTheCloudAndAsksOnlyUntilItHasOne) {
    PictureService service;
    const std::string path = pictureInTheCloud();
    button->setArcherUUID(archer->uuid);
    ASSERT_EQ(service.asked.size(), 1);
    // A reply without a picture leaves the placeholder in place. The same replies then deliver a
    // real one, which must still be accepted.
    service.asked[0].ok({{"image", nullptr}});
    EXPECT_TRUE(shows("unknownMedia/user.png"));
    service.asked[0].ok(replyWithPicture());
    EXPECT_TRUE(shows(path));

    // The file is now on the device, so setting the same archer again shows it at once and the
    // count of requests stays at 1.
    button->setArcherUUID(archer->uuid);
    EXPECT_TRUE(shows(path));
    EXPECT_EQ(service.asked.size(), 1);
}

TEST_F(ProfileButton, IgnoresACopyThatIsNoLongerWanted) {
    PictureService service;
    const std::string path = pictureInTheCloud();
    button->setArcherUUID(archer->uuid);
    // The first button turns to another subject and the second, the last item on the page, is
    // removed, both while their requests are open. Late replies must then neither change the first
    // button nor touch the removed one.
    button->setUUID({});
    show<XDProfileButton>({.size = 41}, {.x = 100})->setArcherUUID(archer->uuid);
    page->getContainedItems().back()->remove();
    ASSERT_EQ(service.asked.size(), 2);
    for (const Replies& replies : service.asked) replies.ok(replyWithPicture());
    EXPECT_FALSE(shows(path));
}
