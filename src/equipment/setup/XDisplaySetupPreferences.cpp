/*
 * Builds a column of preference rows that take their start values from sharedSettings. The
 * constructor fills rows_ first and then measures it, to decide whether the column is placed
 * directly or inside a scrolling area. The callbacks store a choice and correct the widgets
 * through pointers kept in members, so the form is not rebuilt after a change. Volume is handled
 * in two steps: its label follows the finger at once, while storing waits for a short timer.
 */
#include "equipment/setup/XDisplaySetupPreferences.h"

#include <cmath>

#include "XDCommon/rows/XDLaunchPoint.h"
#include "XDCommon/rows/XDRadioButton.h"
#include "XDCommon/tabs/scrollingArea.h"
#include "app/Navigation.h"
#include "app/language.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/settings/sharedSettings.h"
#include "display/dialogs/choices/XDisplayBlockingDialogRadioChoice.h"

namespace {

constexpr double preferenceGap = 10, adviceFontSize = 11;

// One radio button. The buttons stand side by side, so each x is the previous x plus the previous
// width: 10 + 105 = 115, then 115 + 90 = 205. Change a width and the positions after it must
// follow.
struct SoundChoice {
    SoundStyle style;
    const char* titleKey;
    double x, width;
};
// clang-format off
constexpr SoundChoice soundChoices[] = {
    {SoundStyle::Full,   "xdSetupPrefs_SoundColorful", 10,  105},
    {SoundStyle::Simple, "xdSetupPrefs_SoundSimple",   115, 90},
    {SoundStyle::Silent, "xdSetupPrefs_SoundSilent",   205, 92},
};
// clang-format on

std::string hitCountsText(bool areShown) {
    return tr(areShown ? "hitCountsShown" : "hitCountsHidden");
}

}  // namespace

// rowWidth_ is derived from width_, which belongs to the base class and so is set up before it.
XDisplaySetupPreferences::XDisplaySetupPreferences(const Options& options)
    : SetupForm(options.maxWidth), rowWidth_(width_ - margin) {
    // Without a title nothing else moves the start of the content down, so the top margin is set
    // by hand.
    if (options.hideTitle)
        filled_ = margin;
    else
        addTitle(tr("preferences"));
    rows_ = std::make_shared<XDLayoutVertical>(
        XDLayoutVertical::Options{.maxWidth = rowWidth_, .yItemGap = preferenceGap});
    addSoundStyle();
    addVolume();
    addEntryMethod();
    addHitCounts();
    addLanguage();

    // What is left below the title. The rows must all be added by now, because their measured
    // height is compared with it.
    const double room = *options.maxHeight - filled_;
    const auto place = appendItem<XD>({}, {.y = filled_});
    const bool isCut = rows_->measure().h > room;
    // A column that is too high goes into a scrolling area of exactly the remaining room;
    // otherwise the plain holder takes it. Both ways end in the same appendItem.
    XD& holder = isCut ? *place->add(scrollingArea({0, 0, width_, room}))->content().add<XD>({}) : *place;
    // The rows are one margin narrower than the form, so half a margin on the left centres them.
    holder.appendItem(rows_, {.x = margin / 2});
}

// The height given includes the gap that the column puts after an item: 65 becomes a box of 55
// plus a gap of 10.
Ptr<XD> XDisplaySetupPreferences::addSection(const std::string& heading, double height) {
    const auto section = rows_->appendItem<XD>({.box = {.fixedHeight = height - preferenceGap}});
    section->appendItem<XDLaunchPoint>({.maxWidth = rowWidth_, .description = heading});
    return section;
}

void XDisplaySetupPreferences::addSoundStyle() {
    const auto section = addSection(tr("xdSetupPrefs_SoundStyle"), 65);
    for (const SoundChoice& choice : soundChoices) {
        // place is read before the button is pushed, so it is the index this button is about to
        // get. choice may be captured by reference because it refers to an element of the constant
        // array, not to a local copy.
        const auto choose = [this, &choice, place = soundStyles_.size()] {
            // The buttons do not know each other, so the chosen one has to clear the rest, leaving
            // itself alone.
            for (const auto& radio : soundStyles_)
                if (radio != soundStyles_[place]) radio->unselect();
            sharedSettings::effectMode.set(choice.style);
            // Played after the new style is stored, so the sound comes with the style just chosen.
            notices().playSound("sort");
        };
        soundStyles_.push_back(
            section->appendItem<XDRadioButton>({.maxWidth = choice.width,
                                                .title = tr(choice.titleKey),
                                                .isChecked = choice.style == sharedSettings::effectMode.get(),
                                                .stateChangeCallback = choose},
                                               {.x = choice.x, .y = 22}));
    }
}

// The label is created before the slider, since updateVolumeGUI writes to volume_. It is filled
// from the slider's own value, not directly from the setting.
void XDisplaySetupPreferences::addVolume() {
    constexpr double middle = 120;
    const auto section = addSection(tr("xdSetupPrefs_WhatVolume"), 80);
    volume_ = section->appendItem<XDText>(
        {.x = middle, .y = 22, .font = BoldFontName, .fontSize = 13, .align = ui::Align::Centre});
    const auto slider = section->add(ui::slider({.at = {middle, 54},
                                                 .length = 200,
                                                 .value = sharedSettings::effectsVolume.get(),
                                                 .steps = 10,
                                                 .onMove = [this](double at) { volumeMoved(at, false); },
                                                 .onRelease = [this](double at) { volumeMoved(at, true); }}));
    slider->name = "VOLUME";
    updateVolumeGUI(slider->value());
}

// The toggle carries its states as stored words, so the choice is turned into a word on the way in
// and back into the enum by fetchEnum on the way out. Both texts of the row depend on the method
// and are replaced together.
void XDisplaySetupPreferences::addEntryMethod() {
    const auto word = [](XEnumEntryType method) { return std::string(stored(method)); };
    const auto choose = [this](const XDToggleButton::State& state) {
        const auto method = fetchEnum<XEnumEntryType>(std::get<std::string>(state.value));
        sharedSettings::lastEntryType.set(method);
        entryMethod_->setData1Text(getDisplayString(method));
        entryMethod_->setData2Text(getDescriptionString(method));
    };
    const XEnumEntryType method = sharedSettings::lastEntryType.get();
    entryMethod_ = rows_->appendItem<XDLaunchPoint>(
        {.maxWidth = rowWidth_,
         .description = tr("xdSetupPrefs_EntryMethod"),
         .data1Text = getDisplayString(method),
         .data2Text = getDescriptionString(method),
         .toggleStates = {{word(XEnumEntryType::TARGET), "btns/toggles/facePlotting.png"},
                          {word(XEnumEntryType::CARD), "btns/toggles/facePlottingNot.png"}},
         .initialState = word(method),
         .toggleAction = choose,
         .data2FontSize = adviceFontSize});
}

// The toggle states are booleans here, so state.isOn() is the setting itself. Just the first text
// changes; the description below it is the same for both states.
void XDisplaySetupPreferences::addHitCounts() {
    const auto choose = [this](const XDToggleButton::State& state) {
        sharedSettings::doShowHits.set(state.isOn());
        hitCounts_->setData1Text(hitCountsText(state.isOn()));
    };
    const bool areShown = sharedSettings::doShowHits.get();
    hitCounts_ = rows_->appendItem<XDLaunchPoint>(
        {.maxWidth = rowWidth_,
         .description = tr("xdSetupPrefs_showHits"),
         .data1Text = hitCountsText(areShown),
         .data2Text = tr("xdSetupPrefs_showHitsDesc"),
         .toggleStates = {{true, "btns/toggles/hitCount.png"}, {false, "btns/toggles/hitCountNot.png"}},
         .initialState = areShown,
         .toggleAction = choose,
         .data2FontSize = adviceFontSize});
}

void XDisplaySetupPreferences::addLanguage() {
    language_ =
        rows_->appendItem<XDLaunchPoint>({.maxWidth = rowWidth_,
                                          .description = tr("language"),
                                          .data1Text = getDisplayString(sharedSettings::languageType.get()),
                                          .data2Text = tr("selectLanguageOfChoice"),
                                          .buttonName = "LANGUAGE",
                                          .releaseAction = [this] { handleLanguage(); },
                                          .data2FontSize = adviceFontSize});
}

// Storing writes a file, so it waits until the finger pauses.
void XDisplaySetupPreferences::volumeMoved(double value, bool isReleased) {
    updateVolumeGUI(value);
    // Every move drops the waiting store and starts another 50 ms. Moves at 0, 30 and 60 ms
    // therefore lead to one store, at about 110 ms, with the last value. The release goes the same
    // way, so it also replaces the store of the move before it.
    scope_.cancel(volumeAtRest_);
    volumeAtRest_ = scope_.after(50, [value, isReleased] {
        sharedSettings::effectsVolume.set(std::round(value));
        // The sample sound follows the store, so that it is heard at the new volume.
        if (isReleased) notices().playSound("sort");
    });
}

void XDisplaySetupPreferences::updateVolumeGUI(double value) {
    // Rounding up keeps a low volume from being shown as 0: 5 gives 50 / 91, so 1. A volume of 50
    // gives 5.49, so 6, and 100 gives 10.99, so 11.
    const int notch = int(std::ceil(value * 10 / 91));  // 0 to 11
    volume_->setText(tr("labelAndValue", tr("xdSetupPrefs_Volume"), notch));
}

// The row was filled when the form was built, so its text is replaced here before the language is
// changed.
void XDisplaySetupPreferences::handleLanguage() {
    const auto choose = [this](const std::optional<XEnumLanguageType>& choice) {
        language_->setData1Text(getDisplayString(choice.value()));
        changeLanguage(*choice);
    };
    nav().popup<XDisplayBlockingDialogRadioChoice<XEnumLanguageType>>(
        scope_, {.title = tr("selectLanguage"),
                 .choices = fetchAllEnums<XEnumLanguageType>(),
                 .currentChoice = sharedSettings::languageType.get(),
                 .callOnOk = choose});
}
