#include <gmock/gmock.h>

#include <regex>

#include "app/XLogicSound.h"
#include "app/look/appColors.h"
#include "literals.h"

// An unknown colour is painted black, and an unknown sound is a click, so nobody would notice a misspelt
// name.
namespace {

// Recognises a colour by the option or function that gets it or, in the row of a table, by its form.
bool isMeantAsColour(const Literal& literal) {
    static const std::regex taker(R"((\w*Color_?|color_?|fill|line|tint|addTint|Paint|screenCover|veil))");
    static const std::regex look(
        "([A-Z]+_)*(AQUA|BLACK|BLUE|GOLD|GR[AE]Y|GREEN|ORANGE|PINK|PURPLE|RED|VIOLET|WHITE|YELLOW)(_[A-Z]+)"
        "*");
    return std::regex_match(literal.taker, taker) ||
           (literal.text.size() < 40 && std::regex_match(literal.text, look));
}

bool isMeantAsSound(const Literal& literal) {
    return literal.taker == "playSound" || literal.taker == "forcePlaySound" || literal.taker == "sound";
}

bool isSound(const std::string& name) {
    return std::ranges::any_of(XLogicSound::soundData(), [&](const XLogicSound::Effect& effect) {
        return effect.name == name || effect.name == name + "Full" || effect.name == name + "Simple";
    });
}

std::vector<std::string> misspeltIn(std::string_view source) {
    std::vector<std::string> misspelt;
    for (const Literal& literal : literalsIn(source)) {
        // No name, or one that is filled in later.
        if (literal.text.empty() || literal.text[0] == '{') continue;
        if ((isMeantAsColour(literal) && !appColors::isColor(literal.text)) ||
            (isMeantAsSound(literal) && !isSound(literal.text)))
            misspelt.push_back(literal.text);
    }
    return misspelt;
}

TEST(ColoursAndSounds, AreAllKnown) {
    for (const auto& [file, source] : sourcesOfTheApp())
        for (const std::string& name : misspeltIn(source))
            ADD_FAILURE() << file << ": no colour or sound is called " << name;
}

TEST(ColoursAndSounds, AMisspeltOneIsFound) {
    struct Case {
        std::string source;
        std::vector<std::string> misspelt;
    };
    // clang-format off
    const Case cases[] = {
        {R"(box({.fill = "ORNAGE", .line = {"BLAK", .5}, .name = "OK"});)", {"ORNAGE", "BLAK"}},
        {R"(label->setValueColor(kind == "X" ? "GOLD" : "WHTE");)",         {"WHTE"}},
        {R"(ui::Paint fontColor = "black"; f("text");)",                    {"black"}},
        {R"(Look looks[] = {{"NEW", "DARK_GREEN"}, {"OLD", "GRAY"}};)",     {"DARK_GREEN"}},
        {R"(notices().playSound(isOn ? "checkmarkOn" : "checkMarkOff");)",  {"checkMarkOff"}},
        {R"(playSound("sort"); fill("shotColor" + number);  // fill("R"))", {}},
    };
    // clang-format on
    for (const Case& c : cases) EXPECT_EQ(misspeltIn(c.source), c.misspelt) << c.source;
}

}  // namespace
