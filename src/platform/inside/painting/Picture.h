#pragma once

#include <QImage>
#include <memory>
#include <optional>

#include "platform/shapes.h"

namespace ui {

// What an image file shows, or what is painted in its place. Pictures that were asked for lately are kept.
class Picture {
public:
    static std::shared_ptr<const Picture> of(const File&);  // nullptr: there is none

    struct Wanted {
        QSize pixels;
        Size units;
        double pixelsPerUnit;  // of the whole screen: chooses among files of different density
        Paint tint = Rgba{};
    };
    QImage at(const Wanted&) const;  // null: damaged

    virtual Size size() const = 0;  // in units: the pixels of the plain file
    virtual bool mayBeDamaged() const { return true; }
    virtual ~Picture() = default;

protected:
    Picture();
    int number() const { return number_; }  // unique; a changed file gets a new one

private:
    virtual QImage draw(const Wanted&) const = 0;  // without the tint

    int number_;
};

std::shared_ptr<const Picture> pictureOf(QImage, Size);
std::shared_ptr<Image> image(std::shared_ptr<const Picture>, Place);
void forgetPainters();  // those of `pictures`, at the end of a run

// An object that has a ready picture of itself for when it stands upright.
struct HasPicture {
    virtual QImage picture(QSize pixels, double pixelsPerUnit) const = 0;
    virtual bool isKeptWhole() const { return false; }  // however large it is
    virtual ~HasPicture() = default;
};

// An object whose middle may look the same all the way across.
struct HasEvenMiddle {
    virtual std::optional<double> endWidth() const = 0;  // within its reach; none: the middle is not even
    virtual ~HasEvenMiddle() = default;
};

}  // namespace ui
