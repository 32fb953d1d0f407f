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

// The running app on which a page of the gallery is drawn. Pages can tap it and let time pass.
class Sheet : public OnScreen {
public:
    static constexpr double width = 304;  // of `column`

    // The file of a step's picture; empty: none is written.
    using FileOf = std::function<std::filesystem::path(const std::string& step)>;
    Sheet(StartOptions, FileOf, test::Server = {});

    void addQuickTabs();  // those above every scene; call it before the scene is opened
    void heading(const std::string&);
    Ptr<XDLayoutHorizontal> row(double gap = 8);  // adds a row at the end of the column

    // Saves a picture of the screen. If a page never does, one is saved when all animations have ended.
    void snap(const std::string& step);
    void finish();
    void leaveOut() { isPictured_ = true; }  // saves no picture: this edition has no such screen

    Ptr<XDLayoutVertical> column;
    std::vector<std::string> faults;     // errors, warnings, missing texts and pictures
    std::vector<std::string> seenFlaws;  // layout flaws in the pictures

private:
    FileOf fileOf_;
    bool isPictured_ = false;
};

// A page of the gallery. To add one, define it in any file of the folder `pages`:
//
//     const Page labels("labels", [](Sheet& sheet) { sheet.column->appendItem<XDText>({.text = "Bow"}); });
struct Page {
    Page(const std::string& name, std::function<void(Sheet&)> fill, double height = 480,
         std::string services = {}, test::Server = {});
    static std::map<std::string, const Page*>& all();

    std::function<void(Sheet&)> fill;
    double height;         // of the screen, which is 320 wide; 480 or more
    std::string services;  // addresses of services; empty: none
    test::Server server;   // answers at these addresses
};
