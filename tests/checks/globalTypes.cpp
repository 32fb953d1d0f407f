#include <gmock/gmock.h>

#include "literals.h"

// Two global types of one name link without a word, and each then runs with some functions of the other.
namespace {

std::vector<std::string> globalTypesIn(std::string_view source) {
    const std::vector<std::string_view> tokens = tokensOf(source);
    std::vector<std::string> types;
    int depth = 0;
    for (std::size_t i = 0; i + 3 < tokens.size(); ++i) {
        const std::string_view token = tokens[i], after = tokens[i + 2];
        depth += (token == "{") - (token == "}");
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
    EXPECT_EQ(homes["Uuid"], "src/base/Uuid.h");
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
