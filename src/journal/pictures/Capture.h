#pragma once

#include <memory>

#include "journal/pictures/utilsMedia.h"
#include "platform/sys.h"

namespace journal {

// One photo on its way to a record: pick, load, icon, crop, decorate, save. It ends with its owner, and takes
// the files of an unsaved record with it.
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
    double store(ui::Node& drawing) const;  // over the picture's file; gives the pixels a unit
    void end();

    utilsMedia::NewPicture wanted_;
    Ptr<XLogicMedia> media_;  // nullptr: its files are no longer this one's
    Hold usesPicker_, staysOnMenu_, indicator_;
    Scope scope_;
};

}  // namespace journal
