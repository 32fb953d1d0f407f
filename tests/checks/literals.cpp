/*
 * Cuts C++ source into tokens and picks out its string literals, without a full parser. tokensOf
 * takes one token after another off the front, as long as lengthOfToken says, and drops blanks,
 * line ends and comments. literalsIn walks over the result with a stack of open brackets to tell
 * which call gets a literal.
 */
#include "literals.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <sstream>

namespace {

using Text = std::string_view;

// If the end is missing, the token takes the whole rest of the source.
std::size_t lengthThrough(Text text, Text end) {
    const std::size_t at = text.find(end);
    return at == text.npos ? text.size() : at + end.size();
}

std::size_t lengthOfQuoted(Text text) {
    std::size_t at = 1;
    while (at < text.size() && text[at] != text[0]) at += text[at] == '\\' ? 2 : 1;
    // A backslash as the last character moves at beyond the end, hence the limit.
    return std::min(at + 1, text.size());
}

std::size_t lengthOfToken(Text text) {
    if (text.starts_with("//")) return lengthThrough(text, "\n");
    if (text.starts_with("/*")) return lengthThrough(text, "*/");
    // This must come before the rule for words, which would cut off the R alone. For R"x(")x" the
    // end looked for is )x".
    if (text.starts_with("R\""))
        return lengthThrough(text, ')' + std::string(text.substr(2, text.find('(') - 2)) + '"');
    if (text[0] == '"' || text[0] == '\'') return lengthOfQuoted(text);
    const bool isNumber = std::isdigit(static_cast<unsigned char>(text[0]));  // 700'000
    const auto goesOn = [isNumber](unsigned char c) {
        return std::isalnum(c) || c == '_' || (isNumber && c == '\'');
    };
    // A sign such as a brace has length 0 here; without the minimum of 1, tokensOf would never get
    // past it.
    return std::max<std::size_t>(1, std::ranges::find_if_not(text, goesOn) - text.begin());
}

bool isOneOf(Text token, Text signs) {
    return token.size() == 1 && signs.find(token) != signs.npos;
}

}  // namespace

std::vector<Text> tokensOf(Text source) {
    std::vector<Text> tokens;
    while (!source.empty()) {
        const Text token = source.substr(0, lengthOfToken(source));
        source.remove_prefix(token.size());
        if (token != " " && token != "\n" && !token.starts_with("//") && !token.starts_with("/*"))
            tokens.push_back(token);
    }
    return tokens;
}

std::vector<Literal> literalsIn(Text source) {
    const std::vector<Text> tokens = tokensOf(source);
    std::vector<Literal> literals;
    // The bottom entry is never popped, so back() is valid even after a surplus closing bracket.
    std::vector<Text> calls{""};  // one for each open bracket; empty once its first argument is over
    for (std::size_t i = 1; i + 1 < tokens.size(); ++i) {
        const Text before = tokens[i - 1], token = tokens[i], after = tokens[i + 1];
        if (token == "(") calls.push_back(before);
        if (token == ")" && calls.size() > 1) calls.pop_back();
        // Only the innermost call is affected: in tr(won(a, b) ? "end" : "lost", 1) the first
        // comma empties the entry of won, and tr still gets both texts.
        if (token == ",") calls.back() = "";
        if (!token.starts_with('"')) continue;
        const bool isWhole = isOneOf(before, "(?:") && isOneOf(after, "),:");
        literals.push_back(
            {std::string(token.substr(1, token.size() - 2)), std::string(isWhole ? calls.back() : "")});
    }
    return literals;
}

SourceTexts sourcesOfTheApp() {
    SourceTexts sources;
    for (const std::filesystem::path& file : std::filesystem::recursive_directory_iterator("src")) {
        if (file.extension() != ".cpp" && file.extension() != ".h") continue;
        std::ostringstream content;
        content << std::ifstream(file).rdbuf();
        sources[file] = content.str();
    }
    return sources;
}
