#pragma once

#include <filesystem>
#include <functional>
#include <map>

#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/texts/XDText.h"
#include "base/edition.h"
#include "base/tr.h"
#include "support/OnScreen.h"

// What a page of the gallery is drawn on: a started app that can be tapped and advanced.
class Sheet : public OnScreen {
public:
    static constexpr double width = 304;  // of `column`

    // The file of a step's picture; empty: none is written.
    using FileOf = std::function<std::filesystem::path(const std::string& step)>;
    Sheet(StartOptions, FileOf, test::Server = {});

    void addQuickTabs();  // those that stand over every scene of the app; before the scene is opened
    void heading(const std::string&);
    Ptr<XDLayoutHorizontal> row(double gap = 8);  // a new one at the end of the column

    // Pictures it as it is now. A page that takes none is pictured when it has come to rest.
    void snap(const std::string& step);
    void finish();
    void leaveOut() { isPictured_ = true; }  // the page: this edition has no such screen

    Ptr<XDLayoutVertical> column;
    std::vector<std::string> faults;     // errors, warnings, missing texts and pictures
    std::vector<std::string> seenFlaws;  // in its pictures

private:
    FileOf fileOf_;
    bool isPictured_ = false;
};

// A page, made known by standing in any file of the folder `pages`:
//
//     const Page labels("labels", [](Sheet& sheet) { sheet.column->appendItem<XDText>({.text = "Bow"}); });
struct Page {
    Page(const std::string& name, std::function<void(Sheet&)> fill, double height = 480,
         std::string services = {}, test::Server = {});
    static std::map<std::string, const Page*>& all();

    std::function<void(Sheet&)> fill;
    double height;         // of the screen, which is 320 wide; 480 or more
    std::string services;  // a file of addresses, for what shows only with them; empty: none
    test::Server server;   // behind these addresses
};
