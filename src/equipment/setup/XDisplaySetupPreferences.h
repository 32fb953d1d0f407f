#pragma once

#include "equipment/setup/SetupForm.h"

class XDLaunchPoint;
class XDLayoutVertical;
class XDRadioButton;
class XDText;

// Sounds, volume, the way of entering arrows, hit counts and language. Each change is stored at once. Shown
// by the setup panel and, with less room, as a page of the first set-up: it scrolls where it does not fit.
class XDisplaySetupPreferences final : public equipment::SetupForm {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        bool hideTitle = false;
    };
    explicit XDisplaySetupPreferences(const Options&);

private:
    Ptr<XD> addSection(const std::string& heading, double height);
    void addSoundStyle();
    void addVolume();
    void addEntryMethod();
    void addHitCounts();
    void addLanguage();

    void volumeMoved(double value, bool isReleased);
    void updateVolumeGUI(double value);
    void handleLanguage();

    const double rowWidth_;
    Ptr<XDLayoutVertical> rows_;
    std::vector<Ptr<XDRadioButton>> soundStyles_;
    Ptr<XDText> volume_;
    Ptr<XDLaunchPoint> entryMethod_, hitCounts_, language_;
    Timer volumeAtRest_{};
};
