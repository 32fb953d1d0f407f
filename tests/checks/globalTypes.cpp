/*
 * Checks the names of types that the sources define outside any namespace. A small scanner walks
 * over the tokens of a source and counts open braces to find such types. Two tests apply it to the
 * app, to demand that a name has a single home and that a plain name is mentioned in more than one
 * module; the other two try it on short samples.
 */
#include <gmock/gmock.h>

#include <regex>
#include <set>

#include "literals.h"

// The linker accepts two global types of the same name: each then runs some functions of the other.
namespace {

std::vector<std::string> globalTypesIn(std::string_view source) {
    const std::vector<std::string_view> tokens = tokensOf(source);
    std::vector<std::string> types;
    int depth = 0;
    for (std::size_t i = 0; i + 3 < tokens.size(); ++i) {
        const std::string_view token = tokens[i], after = tokens[i + 2];
        // Braces of namespaces count too, so depth is 0 only outside them all.
        depth += (token == "{") - (token == "}");
        // A double colon arrives as two tokens, which tells struct Arrow : Record, a definition
        // with a base, from struct Key::Inside, a nested type. A mere declaration has a semicolon
        // here and is passed over.
        const bool opensBody = after == "{" || after == "final" || (after == ":" && tokens[i + 3] != ":");
        const bool isType = (token == "class" || token == "struct" || token == "enum") && opensBody;
        if (depth == 0 && (isType || (token == "using" && after == "="))) types.emplace_back(tokens[i + 1]);
    }
    return types;
}

TEST(GlobalTypes, AreDefinedOnce) {
    std::map<std::string, std::string> homes;
    for (const auto& [file, source] : sourcesOfTheApp())
        for (const std::string& type : globalTypesIn(source))
            EXPECT_EQ(homes.emplace(type, file).first->second, file)
                << "both define " << type << ": put it into its module's namespace";
    // A known type shows that the sources were really scanned; without any the loop above would
    // pass.
    EXPECT_EQ(homes["Uuid"], "src/base/Uuid.h");
}

// The global types without a prefix such as `XD`, which only one module uses.
std::vector<std::string> plainTypesOfOneModule(const SourceTexts& sources) {
    // The keys are views into sources, which must outlive this map.
    std::map<std::string_view, std::set<std::string>> modulesNaming;
    for (const auto& [file, source] : sources) {
        // The search starts behind "src/", so src/model/parts/limbs.cpp belongs to src/model. A
        // file directly in src counts as a module of its own.
        const std::string module = file.substr(0, file.find('/', std::string_view("src/").size()));
        for (const std::string_view token : tokensOf(source)) modulesNaming[token].insert(module);
    }

    const std::regex family("(XD|XLogic|XEnum|Scene|Overlay|Utils)[A-Za-z].*");
    std::vector<std::string> types;
    for (const auto& [file, source] : sources) {
        if (!file.ends_with(".h")) continue;
        for (const std::string& type : globalTypesIn(source))
            if (modulesNaming[type].size() == 1 && !std::regex_match(type, family)) types.push_back(type);
    }
    return types;
}

TEST(GlobalTypes, OfAPlainNameServeASecondModule) {
    const std::set<std::string> meantForAll{"BlackHole", "BorderBox",         "DeleteCleanup", "EnumData",
                                            "Loop",      "RoundOptionLimits", "ShotGroup"};
    for (const std::string& type : plainTypesOfOneModule(sourcesOfTheApp()))
        EXPECT_TRUE(meantForAll.contains(type))
            << type << " serves one module: put it into that module's namespace";
}

TEST(GlobalTypes, OfOneModuleAreFound) {
    // Limb is named in two files but one module, and the comment in the menu doesn't count. Bow
    // has a second module, and XLogicSight has a prefix.
    EXPECT_THAT(plainTypesOfOneModule({
                    {"src/model/bows.h", "struct Limb {}; struct Bow {}; class XLogicSight {};"},
                    {"src/model/parts/limbs.cpp", "Limb upper;"},
                    {"src/menu/menu.cpp", "Bow bow;  // with a Limb"},
                }),
                testing::ElementsAre("Limb"));
}

TEST(GlobalTypes, AreToldFromAllOthers) {
    EXPECT_THAT(globalTypesIn(R"(
        class Declared;
        namespace scoring { struct Tray {}; }
        namespace { struct Local {}; }
        template <class T> struct Key { struct Nested {}; };
        struct Key::Inside {};
        class Bow final : public Record {};
        struct Arrow : Record {};
        using Quiver = std::vector<Arrow>;  // struct Mentioned {};
        enum class Hand { Left, Right };)"),
                testing::ElementsAre("Key", "Bow", "Arrow", "Quiver", "Hand"));
}

}  // namespace
