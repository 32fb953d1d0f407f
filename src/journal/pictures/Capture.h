#pragma once

#include <memory>

#include "journal/pictures/utilsMedia.h"
#include "platform/sys.h"

namespace journal {

// Turns a photo into a saved record: pick, load, make an icon, crop, decorate, save. If its owner ends first,
// the files are deleted.
class Capture final : public std::enable_shared_from_this<Capture> {
public:
    static void start(Scope& owner, sys::Source, utilsMedia::NewPicture);

    explicit Capture(utilsMedia::NewPicture);
    ~Capture() { end(); }

private:
    void pick(sys::Source);
    void load(sys::Pick);
    void askForSquare();
    void crop(ui::Node& square);
    void finish();

    void then(std::function<void()> step);
    double store(ui::Node& drawing) const;  // replaces the picture's file; returns the pixels per unit
    void end();

    utilsMedia::NewPicture wanted_;
    Ptr<XLogicMedia> media_;  // nullptr: the picture was handed over or deleted
    Hold usesPicker_, staysOnMenu_, indicator_;
    Scope scope_;
};

}  // namespace journal
