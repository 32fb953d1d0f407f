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
