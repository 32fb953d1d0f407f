/*
 * Builds small pages from texts, boxes, buttons and drawings and checks which layout flaws are
 * reported for them. flawsOf() replaces the last page with an empty one, lets a case fill it and
 * returns the reports as sentences. The first table expects exactly one report per case and the
 * second none, so that together they fix the limits between a flaw and what is acceptable. The
 * order in which a case adds its nodes matters, since later ones lie above earlier ones.
 */
#include <gmock/gmock.h>

#include "base/text/UtilsTranslation.h"
#include "platform/screen.h"
#include "platform/test/Device.h"

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

namespace {

// A white screen. The capitals of a text at (x, y) reach from about y + 2 to y + 11, its line to y + 14.
struct Flaws : testing::Test, test::Device {
    static constexpr ui::Rgba black{0, 0, 0}, white{1, 1, 1};
    using In = ui::Group*;

    // The background goes straight on the scene layer and not on the page, so it outlasts each
    // flawsOf().
    Flaws() { plate({0, 0, 320, 480}, white, &ui::layer(ui::Layer::Scene)); }

    // Without a group the text goes on the current page, which exists only once flawsOf() has made
    // it.
    ui::NodeRef write(const std::string& text, double x, double y, In in = {}) {
        return (in ? in : page.get())
            ->add(ui::text({.text = text, .at = {x, y, ui::TopLeft}, .color = black}));
    }
    ui::NodeRef plate(ui::Rect at, ui::Paint fill, In in = {}) {
        return (in ? in : page.get())
            ->add(ui::box({.at = {at.x, at.y, ui::TopLeft}, .size = {at.w, at.h}, .fill = fill}));
    }
    // The name appears in reports as "#SAVE"; the tap handler makes the box a control and not mere
    // decoration.
    ui::NodeRef button(const std::string& name, ui::Rect at, In in = {}) {
        const ui::NodeRef button = plate(at, ui::Rgba{.5, .8, .5}, in);
        button->name = name;
        button->onTap([](const ui::Tap&) { return true; });
        return button;
    }
    // Black and white checks disturb a text on them, and the opacity sets how much: at .3 it is a
    // flaw, at .12 it passes as a watermark.
    ui::NodeRef picture(double opacity) {
        const ui::NodeRef checks = page->add(
            ui::drawing({.at = {0, 0, ui::TopLeft}, .size = {100, 100}, .paint = [](ui::Pen& pen) {
                             // A box is placed by its centre unless told otherwise, so (50, 50)
                             // fills the 100 by 100 drawing exactly.
                             pen.box({.at = {50, 50}, .size = {100, 100}, .fill = ui::Checks{black, white}});
                         }}));
        checks->set(ui::Prop::Alpha, opacity);
        return checks;
    }
    // What is put in it is placed from its corner and clipped at its edge. The page owns the
    // group, so the pointer is good only until the next flawsOf().
    In window(ui::Rect at) {
        return page->add(ui::group({.x = at.x, .y = at.y, .clip = ui::Size{at.w, at.h}})).get();
    }

    // The flaws of what `build` puts on an empty page.
    std::vector<std::string> flawsOf(const std::function<void()>& build) {
        if (page) page->remove();
        // One case opens a pop-up there, which would otherwise lie over the cases after it.
        ui::layer(ui::Layer::Popup).clear();
        page = ui::layer(ui::Layer::Scene).add(ui::group());
        build();
        return flaws();
    }

    const UtilsTranslation tables{"en"};
    std::shared_ptr<ui::Group> page;
};

TEST_F(Flaws, OfEachKindAreFoundAndNamed) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {R"("Score" at 10,12 overlaps "Total")",
         [&] {
             // The report gives the top of the ink, hence 10,12 for a text at 10,10. Its capitals
             // reach from 12 to 21 and those of "Total" from 16 to 25, so they cross between 16
             // and 21.
             write("Score", 10, 10);
             write("Total", 30, 14);
         }},
        {"lies under an icon",
         [&] {
             write("Score", 10, 10);
             page->add(ui::text(
                 {.text = "\uF156", .at = {30, 17}, .font = "icons", .fontSize = 20, .color = black}));
         }},
        {"lies under #SAVE at 30,0",
         [&] {
             write("Score", 10, 10);
             button("SAVE", {30, 0, 40, 40});
         }},
        {"lies under #SAVE",
         [&] {
             write("Score", 10, 10);
             button("SAVE", {0, 0, 80, 40});
         }},
        {"runs over #SAVE",
         [&] {
             button("SAVE", {30, 0, 40, 40});
             write("Score", 10, 10);
         }},
        {"runs over a drawing",
         [&] {
             picture(.3);
             write("Score", 10, 10);
         }},
        {"is cut", [&] { write("Score", 300, 10); }},
        {"is cut",
         [&] {
             // The window spans 10 to 30 on the screen. The text starts at 10 + 14 = 24, so its
             // capitals reach from 26 to 35 and lose their lower half.
             write("Score", 0, 14, window({10, 10, 100, 20}));
         }},
        {"is cut",
         [&] {
             const In list = window({10, 10, 20, 100});
             // Scrolling down excuses a cut at the top or bottom only; this text is too wide for
             // the 20 units.
             list->scrolls.down = true;
             write("Score", 0, 0, list);
         }},
        {"is squeezed to 80 %", [&] { write("Score", 10, 10)->set(ui::Prop::XScale, .8); }},
        {"is squeezed to 6",
         [&] {
             page->add(ui::drawing({.at = {50, 50}, .size = {100, 100}, .paint = [](ui::Pen& pen) {
                                        // The last argument is the width allowed, and the text is
                                        // squeezed to fit it.
                                        pen.text({.text = "Score", .at = {50, 50}, .color = black}, 20);
                                    }}));
         }},
        {"has only size 8.4",
         [&] {
             write("Score", 10, 10);
             // Equal scales squeeze nothing but shrink the text: 12 × .7 = 8.4.
             page->set(ui::Prop::XScale, .7);
             page->set(ui::Prop::YScale, .7);
         }},
        {"raw key or marker", [&] { write("End %1", 10, 10); }},
        {"raw key or marker", [&] { write("3 advancedOptions", 10, 10); }},
        {"#SAVE at 10,10 is wholly covered by #ERASE",
         [&] {
             button("SAVE", {10, 10, 30, 30});
             button("ERASE", {0, 0, 50, 50});
         }},
        {"#SAVE at 10,10 is wholly covered by a box",
         [&] {
             button("SAVE", {10, 10, 30, 30});
             plate({0, 0, 50, 50}, black);
         }},
        {R"(overlaps "Total")",
         [&] {
             // The mark counts for the node that bears it and isn't passed on to the texts inside.
             page->overlapsOnPurpose = true;
             write("Score", 10, 10);
             write("Total", 30, 14);
         }},
    };
    // ElementsAre with one matcher also fails if a case brings a second report.
    for (const auto& [flaw, build] : cases) EXPECT_THAT(flawsOf(build), ElementsAre(HasSubstr(flaw)));
}

TEST_F(Flaws, AreNotWhatAnEyeWouldAccept) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"lines that meet where no ink is",
         [&] {
             // The lines overlap, 10 to 24 and 20 to 34, but the capitals end at 21 and begin
             // again at 22.
             write("SCORE", 10, 10);
             write("TOTAL", 10, 20);
         }},
        {"a label on its button",
         [&] {
             // The label lies wholly inside its button; in the first table the text sticks out of
             // it.
             button("SAVE", {0, 0, 80, 40});
             write("Save", 10, 10);
         }},
        {"a button that is scrolled away but for a hair, under the window's rim",
         [&] {
             // Only 1.5 units high, so being wholly covered isn't held against it.
             button("SAVE", {10, 10, 30, 1.5});
             plate({0, 0, 50, 50}, black);
         }},
        {"a shadow",
         [&] {
             // The same text one unit away is taken as a shadow, not as an overlap.
             write("Score", 11, 11);
             write("Score", 10, 10);
         }},
        {"a watermark",
         [&] {
             picture(.12);
             write("Score", 10, 10);
         }},
        {"a plate over a picture",
         [&] {
             picture(1);
             // The plate is opaque and lies between the checks and the text, so they no longer
             // disturb it.
             plate({0, 0, 80, 40}, white);
             write("Score", 10, 10);
         }},
        {"a gradient",
         [&] {
             plate({0, 0, 80, 40}, ui::Linear{white, {.5, .5, .5}});
             write("Score", 10, 10);
         }},
        {"a thin veil",
         [&] {
             write("Score", 10, 10);
             // At an opacity of .6 the text still shows through.
             plate({0, 0, 80, 40}, ui::Rgba{1, 1, 1, .6});
         }},
        {"on purpose",
         [&] {
             picture(1);
             write("3", 10, 10)->overlapsOnPurpose = true;
         }},
        {"hidden",
         [&] {
             write("Score", 10, 10)->visible(false);
             write("Total", 10, 10);
         }},
        {"scrolled half away, under a rule and towards a heading",
         [&] {
             write("HEADING", 10, 10);
             const In list = window({10, 22, 100, 100});
             list->scrolls.down = true;
             // The line starts at 22 - 7 = 15, with capitals from 17 to 26. Unclipped they would
             // run into the heading, whose ink ends at 21, but the window hides all above 22.
             write("Score", 0, -7, list);
             plate({0, 21, 320, 3}, black);
         }},
        {"under a pop-up",
         [&] {
             write("Score", 10, 10);
             write("Total", 30, 14);
             button("SAVE", {10, 100, 30, 30});
             const In popups = &ui::layer(ui::Layer::Popup);
             // The veil covers the screen and takes its taps, so the overlap and the covered
             // button below it no longer count.
             plate({0, 0, 320, 480}, ui::Rgba{0, 0, 0, .5}, popups)->onTap([](const ui::Tap&) {
                 return true;
             });
             write("Sure?", 10, 10, popups);
         }},
        {"at the limits",
         [&] {
             // .85 is still allowed, whereas .8 is reported. The text below has a percent sign
             // without a digit after it and a capital inside a word, and neither makes it a marker
             // or a key.
             write("Score", 10, 10)->set(ui::Prop::XScale, .85);
             write("100% iPhone cancel", 10, 50);
         }},
        {"a control that peeps out",
         [&] {
             // SAVE reaches to 70 and ERASE only to 50, which leaves a strip to tap.
             button("SAVE", {10, 10, 60, 30});
             button("ERASE", {0, 0, 50, 50});
         }},
    };
    for (const auto& [what, build] : cases) EXPECT_THAT(flawsOf(build), IsEmpty()) << what;
}

}  // namespace
