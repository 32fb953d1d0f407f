#include "app/look/appPictures.h"

#include <gmock/gmock.h>

#include "Shown.h"

TEST(AppPictures, EachEditionHasItsOwnTitleAndSplash) {
    const auto painted = [](const std::string& path, const std::string& edition) {
        Shown device({.edition = edition, .scale = 1});
        const File file{"picture.jpg", Folder::Temporary};
        const auto image = ui::image({.file = {path}, .size = ui::Size{320, 480}});
        EXPECT_TRUE(image->loaded() && ui::saveJpeg(*image, file)) << path;
        return utilsFile::readFile(file);
    };
    for (const std::string path : {"imgs/menuTitle.png", "splash/Splash.jpg"}) {
        EXPECT_TRUE(painted(path, "archer") == painted(path, "archer")) << path;
        EXPECT_FALSE(painted(path, "archer") == painted(path, "coach")) << path;
    }
}

TEST(AppPictures, EveryOnePaintsSomething) {
    Shown device({.scale = 1});
    const auto shown = [](const std::string& path) {
        const File file{"picture.jpg", Folder::Temporary};
        const auto group = ui::group();
        group->add(ui::box({.size = {48, 48}, .fill = "BLUE"}));
        group->add(ui::image({.file = {path}, .size = ui::Size{48, 48}}));
        EXPECT_TRUE(ui::saveJpeg(*group, file)) << path;
        return utilsFile::readFile(file);
    };
    const auto nothing = shown("icons/unheardOf.png");
    for (const std::string& path : appPictures::paths()) EXPECT_FALSE(shown(path) == nothing) << path;

    EXPECT_FALSE(shown("numbers/number1.png") == shown("numbers/number12.png"));
    for (const std::string path : {"numbers/number.png", "numbers/numberOne.png"})
        EXPECT_TRUE(shown(path) == nothing) << path;
}
