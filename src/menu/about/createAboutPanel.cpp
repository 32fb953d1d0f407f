/*
 * Builds the scrolling page on what the app is made of, from licences and version to the credits
 * for its sounds. The helpers append to one page, so the order of the calls is the order on the
 * screen. Translators are left out when the build names none, and the coaching app isn't offered
 * within its own edition.
 */
#include "XDCommon/tabs/scrollingArea.h"
#include "app/XLogicSound.h"
#include "base/Machine.h"
#include "base/edition.h"
#include "base/storage/BuildSettings.h"
#include "base/tr.h"
#include "menu/Prose.h"
#include "menu/about/legalNotices.h"
#include "menu/about/panels.h"
#include "platform/press.h"

using menu::Prose;

namespace {

void addDetails(Prose& page) {
    page.heading(tr("sceneVQDetails"));
    page.paragraph(tr("about_madeWith"), 12);
    for (const auto& [name, holders, licence] : menu::legalNotices())
        page.paragraph(name + " – " + licence + "\n" + holders, 11);
    page.paragraph(tr("sceneVQVersion") + ' ' + textOf(appVersion) + "     " + tr("build") + ' ' +
                       machine().device().build,
                   12);
}

void addTranslators(Prose& page) {
    const auto& translators = buildSettings().translators;
    if (translators.empty()) return;
    page.heading(tr("about_specialThanks"));
    // Any language other than "fr" is credited as Spanish, so a further one needs a case of its
    // own here.
    for (const auto& [name, language] : translators)
        page.paragraph(tr("labelAndValue", name,
                          tr(language == "fr" ? "about_frenchTranslation" : "about_spanishTranslation")),
                       14);
}

void addCoachEdition(Prose& page) {
    // The words begin 7 to the right of the icon. On a page with 300 for text they get 300 - 135 =
    // 165.
    constexpr double icon = 128, textX = 135;
    page.heading(tr("about_additionalOfferings"));
    const auto offer = std::make_shared<XD>();
    offer->add(
        ui::image({.file = {"appIcons/VRT.png"}, .at = {0, 0, ui::TopLeft}, .size = ui::Size{icon, icon}}));
    const double width = page.textWidth - textX;
    const auto title = offer->add<XDText>({.text = tr("about_theCoachingApp"),
                                           .width = width,
                                           .font = BoldFontName,
                                           .fontSize = 20,
                                           .embossed = true},
                                          {textX, 0});
    // Placed by the measured height of the title, which can wrap: a title 24 high puts this text
    // at y = 28.
    offer->add<XDText>({.text = tr("about_qelCoach"), .width = width, .embossed = true},
                       {textX, title->measure().h + 4});
    page.centre(offer);
}

Ptr<XD> soundCredit(SoundName sound, double width) {
    constexpr double height = 56, textX = 45;
    const auto row = std::make_shared<XD>();
    const auto speaker = row->add<XD>({});
    // Widens the part that can be pressed from the image's 34 by 28 to 45 by 56, the full height
    // of the row up to where the text begins.
    speaker->add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {textX, height}, .fill = "TRANSPARENT"}));
    speaker->add(ui::image(
        {.file = {"icons/imageSpeaker.png"}, .at = {0, height / 2, ui::Left}, .size = ui::Size{34, 28}}));
    speaker->name = sound;
    speaker->hint = tr("playSound");
    // The sound is copied into the handler, which runs long after this function has returned.
    ui::onRelease(*speaker, [sound] { sounds().playSound(sound); });
    row->add(ui::text({.text = tr("about_soundMade"),
                       .at = {textX, height / 2, ui::Left},
                       .width = width - textX,
                       .color = "BLACK"}));
    return row;
}

}  // namespace

ui::NodeRef menu::createAboutPanel(ui::Size size) {
    const auto area = scrollingArea({0, 0, size.w, size.h});
    // The scrolling content owns the page, so the reference stays valid after the pointer made
    // here is gone.
    Prose& page = *area->content().add(std::make_shared<Prose>(size.w));
    addDetails(page);
    addTranslators(page);
    if (edition() != Edition::Coach) addCoachEdition(page);
    page.heading(tr("about_soundCredits"));
    for (const SoundEffect& effect : XLogicSound::soundData())
        page.appendItem(soundCredit(effect, page.textWidth), {.xInset = 5});
    return area;
}
