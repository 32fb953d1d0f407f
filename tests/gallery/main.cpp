/*
 * Draws the selected gallery pages in each combination of edition, language, scale and height.
 * main() turns the command line into a Selection and calls draw() for each combination, which
 * starts a new Sheet, lets the page fill it and prints what was found. The exit code is 0 if
 * nothing was found, 1 if a page had a fault or a flaw, and 2 if an error stopped the run.
 */
#include <iostream>
#include <sstream>

#include "base/Error.h"
#include "gallery/Sheet.h"
#include "program/CommandLine.h"
#include "support/samples/gear.h"

namespace {

using Words = std::vector<std::string>;

constexpr char help[] =
    R"(./gallery [OPTION...] [PAGE...]    pictures these pages, or all, and prints their flaws

  --language en,es,fr       one or several; default: en
  --scale 1,2,3             pixels per unit; default: 2
  --height 480,692          of the screen in units, at least; 692 is a phone of 390 x 844; default: 480
  --edition archer,coach    default: archer
  --into DIR                where the pictures go

Pages:)";

struct Selection {
    Words pages;
    // The keys double as the list of known options. A given value replaces the default as a whole:
    // `--scale 1,3` draws no scale 2.
    std::map<std::string, Words> options{{"--language", {"en"}},
                                         {"--scale", {"2"}},
                                         {"--edition", {"archer"}},
                                         {"--height", {"480"}},
                                         {"--into", {""}}};
};

Words split(const std::string& list) {
    Words words;
    std::istringstream in(list);
    // "en,fr" gives two words, "en,,fr" gives an empty one between them, and an empty text gives
    // none.
    for (std::string word; std::getline(in, word, ',');) words.push_back(word);
    return words;
}

Selection read(const Words& words) {
    Selection selection;
    for (auto word = words.begin(); word != words.end(); ++word) {
        // Refers to the word itself, not to the iterator, so the error below still names the
        // option after `++word` has moved on to its value.
        const std::string& said = *word;
        const auto option = selection.options.find(said);
        if (Page::all().contains(*word))
            selection.pages.push_back(*word);
        else if (option != selection.options.end() && ++word != words.end())
            option->second = option->first == "--into" ? Words{*word} : split(*word);
        else
            throw Error("no such page or option, or its value is missing: " + said + "; --help lists them");
    }
    if (selection.pages.empty())
        for (const auto& [name, page] : Page::all()) selection.pages.push_back(name);
    return selection;
}

// false: it has a fault, which has been printed
bool draw(const std::string& name, StartOptions start, double height, const std::filesystem::path& folder) {
    const Page& page = *Page::all().at(name);
    // The coach edition in English at scale 2 and height 692 gives "-coach-en@2x-692". The height
    // is named only where it exceeds the page's own: a page of 860 is drawn alike for 480 and 692,
    // under the same name.
    const std::string variant = (start.edition == "coach" ? "-coach-" : "-") + *start.language + '@' +
                                textOf(*start.scale) + 'x' +
                                (height > page.height ? '-' + textOf(height) : "");
    start.window = {320, std::max(page.height, height)};
    if (!page.services.empty()) start.services = page.services;
    if (!start.services.empty() && !std::filesystem::exists(start.services))
        throw Error(start.services + " is not here: start the gallery in the folder of the checkout");
    // An empty folder gives an empty path, for which snap() writes no picture.
    const auto fileOf = [&](const std::string& step) {
        return folder.empty() ? folder
                              : folder / (name + (step.empty() ? "" : "-") + step + variant + ".png");
    };
    // Stands outside the `try`: if the app can't start, the whole run stops, whereas an exception
    // from a page is noted as that page's fault and the next page follows.
    Sheet sheet(start, fileOf, page.server);
    try {
        // Pages need a setup, which a coach lacks at first.
        if (!gear::current()) gear::use(gear::setup("Club"));
        page.fill(sheet);
        sheet.finish();
    } catch (const std::exception& e) {
        sheet.faults.push_back(e.what());
    }
    // Taken after the `catch`, so that errors logged before an exception are printed too.
    for (const std::string& error : sheet.takeErrors()) sheet.faults.push_back(error);
    for (const std::string& fault : sheet.faults) std::cerr << name << variant << ": " << fault << '\n';
    for (const std::string& flaw : sheet.seenFlaws)
        std::cout << "flaw in " << name << variant << ": " << flaw << '\n';
    return sheet.faults.empty() && sheet.seenFlaws.empty();
}

}  // namespace

int main(int count, char** arguments) try {
    const Words words(arguments + 1, arguments + count);
    if (std::ranges::count(words, "--help") > 0) {
        std::cout << help;
        for (const auto& [name, page] : Page::all()) std::cout << ' ' << name;
        std::cout << '\n';
        return 0;
    }
    Selection selection = read(words);
    // There is one word here even without the option, as the default is an empty text. The value
    // is not split, so a folder's name may contain a comma.
    const std::filesystem::path folder = selection.options["--into"].front();
    if (!folder.empty()) std::filesystem::create_directories(folder);

    // Combined by `&=`, which doesn't short-circuit, so pages after a faulty one are still drawn.
    bool isSound = true;
    for (const std::string& edition : selection.options["--edition"])
        for (const std::string& language : selection.options["--language"])
            for (const std::string& scale : selection.options["--scale"]) {
                const char* const start[] = {"--edition",      edition.c_str(), "--language",
                                             language.c_str(), "--scale",       scale.c_str()};
                for (const std::string& height : selection.options["--height"])
                    for (const std::string& name : selection.pages)
                        isSound &= draw(name, CommandLine(start).start, std::stod(height), folder);
            }
    return isSound ? 0 : 1;
} catch (const std::exception& e) {
    std::cerr << "gallery: " << e.what() << '\n';
    return 2;
}
