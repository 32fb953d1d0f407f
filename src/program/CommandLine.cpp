/*
 * Turns the words that follow the program's name into start options. One table holds an option's
 * name, its kind of value, its help text and the function that reads it, so parsing and `help`
 * work from the same list. The constructor looks a word up, hands the next one to the reader if
 * the option takes a value, and throws at the first word that it cannot use. A repeated option
 * overwrites its earlier value.
 */
#include "program/CommandLine.h"

#include <algorithm>
#include <climits>
#include <fstream>
#include <string_view>

#include "base/Error.h"
#include "base/text/numbers.h"

namespace {

using Word = std::string_view;

// `number` may be empty, which is refused like a number out of range; `target` then stays as it
// was. Both ends belong to the range.
bool within(double least, double most, auto number, auto& target) {
    if (!number || *number < least || *number > most) return false;
    target = *number;
    return true;
}

bool oneOf(std::initializer_list<Word> known, Word word, auto& target) {
    if (std::ranges::find(known, word) == known.end()) return false;
    target = std::string(word);
    return true;
}

// An empty `value` marks an option that stands alone; its reader gets an empty word and returns
// true.
struct Option {
    Word name, value, meaning;
    bool (*read)(CommandLine&, Word);  // false: no such value
};

// Some readers store the word first and judge it after the comma. A refused word does not survive,
// because the constructor then throws.
constexpr Option options[] = {
    {"--folder", "DIR", "holds all that the app writes; else the desktop's own folders",
     [](CommandLine& line, Word word) { return line.start.folder = word, !word.empty(); }},
    {"--edition", "archer|coach", "which of the two apps",
     [](CommandLine& line, Word word) {
         return oneOf({"archer", "coach"}, word, line.start.edition);
     }},
    {"--kind", "ios|android|simulator", "the phone that the app takes this computer for",
     [](CommandLine& line, Word word) {
         return oneOf({"ios", "android", "simulator"}, word, line.start.kind);
     }},
    {"--language", "en|es|fr", "else the desktop's",
     [](CommandLine& line, Word word) {
         return oneOf({"en", "es", "fr"}, word, line.start.language);
     }},
    {"--window", "WxH", "size of the phone's screen in points, 200 to 2000 each: 390x844",
     [](CommandLine& line, Word word) {
         // "390x844" has its x at 3 and gives "390" and "844". Without an x, the last character
         // takes its place, so that `x + 1` is still a valid start for `substr`: "2000" gives
         // "200" and an empty text.
         const std::size_t x = std::min(word.find('x'), word.size() - 1);
         return within(200, 2000, wholeIn(word.substr(0, x)), line.start.window.w) &&
                within(200, 2000, wholeIn(word.substr(x + 1)), line.start.window.h);
     }},
    {"--scale", "N", "picture pixels a canvas unit, 0.5 to 8",
     [](CommandLine& line, Word word) { return within(.5, 8, numberIn(word), line.start.scale); }},
    {"--epoch", "SECONDS", "the time at which the app starts, since 1970 in UTC",
     [](CommandLine& line, Word word) { return within(0, 99'999'999'999, wholeIn(word), line.start.epoch); }},
    {"--seed", "N", "of the random numbers",
     [](CommandLine& line, Word word) { return within(0, UINT_MAX, wholeIn(word), line.start.seed); }},
    {"--services", "FILE", "addresses and keys, laid over those of resources/buildSettings.json",
     [](CommandLine& line, Word word) {
         // Opening the file here reports a wrong path at once; what is in the file is not looked
         // at.
         return line.start.services = word, std::ifstream(line.start.services).good();
     }},
    {"--device", "NAME", "the identifier of this device",
     [](CommandLine& line, Word word) { return line.start.device = word, !word.empty(); }},
    {"--zone", "NAME", "the time zone of --remote: Europe/Paris; else UTC",
     [](CommandLine& line, Word word) { return line.start.zone = word, !word.empty(); }},
    {"--debug", "", "writes a log and opens the developers' screens; F9 suspends and resumes",
     [](CommandLine& line, Word) { return line.start.debug = true; }},
    {"--remote", "", "no window: reads calls like [\"tap\", \"OK\"] and answers them, a line each",
     [](CommandLine& line, Word) { return line.isRemote = true; }},
    {"--help", "", "this list", [](CommandLine& line, Word) { return line.wantsHelp = true; }},
};

}  // namespace

CommandLine::CommandLine(std::span<const char* const> words) {
    for (auto word = words.begin(); word != words.end(); ++word) {
        const std::string name = *word;
        const Option* option = std::ranges::find(options, name, &Option::name);
        if (option == std::end(options)) throw Error("unknown option " + name + "; --help lists them");
        if (option->value.empty()) {
            option->read(*this, {});
            continue;
        }
        const std::string wanted = name + ' ' + std::string(option->value);
        // The next word is the value whatever it looks like: `--folder --debug` names a folder.
        if (++word == words.end()) throw Error("a value is missing: " + wanted);
        if (!option->read(*this, *word))
            throw Error("unknown value " + std::string(*word) + " for " + wanted);
    }
}

std::string CommandLine::help() {
    std::string text = "Archer: scores, journal and analysis for archers and their coaches.\n\n";
    for (const Option& option : options) {
        std::string left = "  " + std::string(option.name) + ' ' + std::string(option.value);
        // Pads the left column to 32 characters: "  --scale N" has 11 and gets 21 spaces. A longer
        // entry would be cut off, so a new option has to fit; `--kind` already takes 30.
        left.resize(32, ' ');
        text += left + std::string(option.meaning) + '\n';
    }
    return text;
}
