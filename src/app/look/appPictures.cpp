#include "app/look/appPictures.h"

#include <algorithm>

#include "app/look/inside/art.h"

namespace {

struct Painted {
    std::string_view path;
    void (*paint)(ui::Pen&, ui::Size);
};
constexpr Painted painted[] = {
    {"backgroundParchment.jpg", art::paper},
    {"imgs/menuTitle.png", art::title},
    {"splash/Splash.jpg", art::range},
};

}  // namespace

void appPictures::install() {
    ui::pictures("", [](ui::Pen& pen, const std::string& path, ui::Size size) {
        const auto* picture = std::ranges::find(painted, path, &Painted::path);
        if (picture == std::end(painted)) return false;
        picture->paint(pen, size);
        return true;
    });
}
