#include "program/CommandLine.h"

#include <algorithm>
#include <charconv>
#include <string_view>

#include "base/Error.h"

namespace {

using Word = std::string_view;

template <class T>
std::optional<T> number(Word word, T least, T most) {
    T value{};
    const auto [end, fault] = std::from_chars(word.data(), word.data() + word.size(), value);
    if (fault != std::errc() || end != word.data() + word.size() || !(value >= least && value <= most))
        return {};
    return value;
}

template <class T>
bool put(auto& target, const std::optional<T>& value) {
    if (value) target = *value;
    return value.has_value();
}

bool oneOf(std::initializer_list<Word> known, Word word, auto& target) {
    if (std::ranges::find(known, word) == known.end()) return false;
    target = std::string(word);
    return true;
}

struct Option {
    Word name, value, meaning;
    bool (*read)(CommandLine&, Word);  // false: no such value
};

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
         const std::size_t x = std::min(word.find('x'), word.size() - 1);
         return put(line.start.window.w, number(word.substr(0, x), 200, 2000)) &&
                put(line.start.window.h, number(word.substr(x + 1), 200, 2000));
     }},
    {"--scale", "N", "picture pixels a canvas unit, 0.5 to 8",
     [](CommandLine& line, Word word) { return put(line.start.scale, number(word, .5, 8.)); }},
    {"--epoch", "SECONDS", "the time at which the app starts, since 1970 in UTC",
     [](CommandLine& line, Word word) {
         return put(line.start.epoch, number<std::int64_t>(word, 0, 99'999'999'999));
     }},
    {"--seed", "N", "of the random numbers",
     [](CommandLine& line, Word word) { return put(line.start.seed, number<unsigned>(word, 0, -1)); }},
    {"--debug", "", "writes a log and opens the makers' screens; F9 suspends and resumes",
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
        if (++word == words.end()) throw Error("a value is missing: " + wanted);
        if (!option->read(*this, *word))
            throw Error("unknown value " + std::string(*word) + " for " + wanted);
    }
}

std::string CommandLine::help() {
    std::string text = "Archer: scores, journal and analysis for archers and their coaches.\n\n";
    for (const Option& option : options) {
        std::string left = "  " + std::string(option.name) + ' ' + std::string(option.value);
        left.resize(32, ' ');
        text += left + std::string(option.meaning) + '\n';
    }
    return text;
}
