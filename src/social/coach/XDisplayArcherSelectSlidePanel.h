#pragma once

#include "base/Uuid.h"
#include "display/panels/XDisplaySlidePanel.h"

// Slides in with the archers of a coach, to choose one by a second tap.
class XDisplayArcherSelectSlidePanel final : public XDisplaySlidePanel {
public:
    struct Options {
        XDisplaySlidePanel::Options panel;
        Required<Uuid> coachUUID;
        std::function<bool(const Uuid& archer)> isLeftOut{};
        Required<std::function<void(const Uuid& archer)>> selectArcherAction;
        std::function<void(bool isOpen)> onSlide{};
    };
    explicit XDisplayArcherSelectSlidePanel(const Options&);

private:
    void doOnOpening() override;
    void doOnClosing() override;

    const Options options_;
    Ptr<Component> content_;
};
