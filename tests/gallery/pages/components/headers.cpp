/*
 * Shows scene headers with different sets of buttons, titles and images, followed by profile
 * buttons in three states. The options a header is given decide what it has to fit in, so each
 * case differs only in what it fills in.
 */
#include "display/panels/XDSceneHeader.h"
#include "gallery/Sheet.h"

namespace {

const Page headers("headers", [](Sheet& sheet) {
    const std::string sentence = tr("languageChangedRestart", "Français");
    const ReleaseAction any = [] {};
    // Returns the header so that the first case can chain setArcherUUID() onto it. The shift of -8
    // applies to all headers, which are 320 wide.
    const auto header = [&](const XDSceneHeader::Options& options) {
        return sheet.column->appendItem<XDSceneHeader>(options, {.x = -8});
    };

    sheet.heading("Of a scene; with a subtitle; squeezed");
    header({.maxWidth = 320,
            .title = tr("arrows"),
            .backCallback = any,
            .homeCallback = any,
            .profileCallback = any})
        ->setArcherUUID({});
    header({.maxWidth = 320,
            .title = tr("language"),
            .subTitleText = tr("selectLanguage"),
            .backCallback = any});
    header({.maxWidth = 320,
            .title = tr("selectLanguageOfChoice"),
            .subTitleText = sentence,
            .backCallback = any,
            .submitCallback = any});

    sheet.heading("With an image; all buttons and no title");
    for (const char* image : {"titles/qelArcher.png", "titles/qelCloud.png"})
        header({.maxWidth = 320, .titleImage = image, .backCallback = any, .homeCallback = any});
    header({.maxWidth = 320,
            .backCallback = any,
            .homeCallback = any,
            .submitCallback = any,
            .summaryCallback = any,
            .analysisCallback = any,
            .profileCallback = any});

    sheet.heading("Profile buttons: of nothing yet, a person, a record");
    const auto row = sheet.row();
    // The first button gets no id at all, while the next two get an empty one through different
    // setters.
    row->appendItem<XDProfileButton>({.size = 41});
    row->appendItem<XDProfileButton>({.size = 41})->setArcherUUID({});
    row->appendItem<XDProfileButton>({.size = 41})->setUUID({});
});

}  // namespace
