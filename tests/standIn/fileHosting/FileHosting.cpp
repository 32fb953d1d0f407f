/*
 * Answers requests for web pages and for files from one `FileHosting` object. The login page gives
 * out a token and its secret; requests for files have to present both in the authorization header,
 * together with the app's own key and secret. `answer` serves the pages first, then counts the
 * request and either applies the trouble set for its number or passes it to `answerForFile`. Files
 * are kept in a flat map by path, and folders exist only as the beginnings of such paths.
 */
#include "standIn/fileHosting/FileHosting.h"

#include <ctime>
#include <optional>

namespace standIn {

namespace {

// Takes seconds and writes UTC: 0 gives "Thu, 01 Jan 1970 00:00:00 +0000", whose 31 characters fit
// the buffer.
std::string dateText(std::int64_t moment) {
    const std::time_t time = moment;
    char text[40];
    std::strftime(text, sizeof text, "%a, %d %b %Y %H:%M:%S +0000", std::gmtime(&time));
    return text;
}

std::string parameter(const std::string& target, const std::string& name) {
    // The mark has to stand before the name, so that looking for "s" does not find the end of a
    // longer name.
    for (const char mark : {'?', '&'})
        if (const auto at = target.find(mark + name + '='); at != target.npos) {
            // The 2 stands for the mark and the '='. In "/1/connect_login?k=abc&s=12345678" the
            // mark before "s" is at 22, so the value starts at 25. For the last parameter `find`
            // returns `npos`, and the length is then so large that `substr` takes the rest.
            const auto start = at + name.size() + 2;
            return target.substr(start, target.find('&', start) - start);
        }
    return {};
}

// A click on "Allow" leads to an address that ends the login.
Reply fileLoginPage(FileHosting& service, const std::string& target) {
    const std::string digest = parameter(target, "s");
    // Only the length of the digest is checked, not what it contains.
    const bool isKnown = parameter(target, "k") == service.key && digest.size() >= 4 && digest.size() <= 8;
    if (!isKnown) return {400, "<p>No such app</p>", "text/html"};
    // Numbers follow the count of tokens, so the first login gets "token1" and "hidden1". The pair
    // is stored when the page is built; the request to "/1/connected" changes nothing.
    const std::string number = std::to_string(service.tokens.size() + 1), token = "token" + number;
    service.tokens[token] = "hidden" + number;
    const std::string page =
        "<h1>Allow the app to keep files in a folder of its own?</h1>"
        "<p><a href=\"/1/connected?oauth_token_secret=" +
        service.tokens[token] + "&oauth_token=" + token +
        "&uid=1\">Allow</a> <a href=\"/1/connected?not_approved=true\">Refuse</a></p>";
    return {200, page, "text/html"};
}

// The header is compared as a whole, so the order of its fields, the spaces and the quotes have to
// be exactly these. The signature is the app's secret and the token's secret, joined by '&'. Any
// token given out so far will do.
bool mayUseFiles(const FileHosting& service, const std::string& header) {
    for (const auto& [token, secret] : service.tokens)
        if (header ==
            "OAuth oauth_version=\"1.0\", oauth_signature_method=\"PLAINTEXT\", oauth_consumer_key=\"" +
                service.key + "\", oauth_token=\"" + token + "\", oauth_signature=\"" + service.secret + '&' +
                secret + '"')
            return true;
    return false;
}

Json metaOf(const std::string& path, const FileHosting::Kept& file) {
    return {{"path", '/' + path},
            {"modified", dateText(file.modified)},
            {"bytes", file.content.size()},
            {"is_dir", false}};
}

Reply metadata(const FileHosting& service, const std::string& path) {
    if (const auto file = service.files.find(path); file != service.files.end())
        return {200, metaOf(path, file->second).dump()};
    // The final '/' keeps "uploads" from also listing a file such as "uploads2/a.db". Files in
    // deeper folders are listed as well.
    const std::string folder = path.ends_with('/') ? path : path + '/';
    Json contents = Json::array();
    for (const auto& [name, file] : service.files)
        if (name.starts_with(folder)) contents.push_back(metaOf(name, file));
    // A folder without files cannot be told from one that does not exist, so both get 404.
    if (contents.empty()) return {404, R"({"error": "Path not found"})"};
    return {200, Json{{"path", '/' + path}, {"is_dir", true}, {"contents", contents}}.dump()};
}

Reply answerForFile(FileHosting& service, const Request& request, std::int64_t nowMs) {
    if (!mayUseFiles(service,
                     request.headers.contains("authorization") ? request.headers.at("authorization") : ""))
        return {401, R"({"error": "Not authorized"})"};
    // Returns what follows `start`, or nothing if the method or the start differs. An empty rest
    // still counts as a match. The rest is not decoded, so the path is kept as it came.
    const auto pathAfter = [&request](const std::string& method, const std::string& start) {
        const bool isIt = request.method == method && request.target.starts_with(start);
        return isIt ? std::optional(request.target.substr(start.size())) : std::nullopt;
    };
    if (const auto path = pathAfter("GET", "/1/metadata/sandbox/")) return metadata(service, *path);
    if (const auto path = pathAfter("PUT", "/1/files_put/sandbox/")) {
        // Replaces a file that is there already. The time is cut to whole seconds: 1999 ms is kept
        // as 1.
        service.files[*path] = {request.body, nowMs / 1000};
        return metadata(service, *path);
    }
    if (const auto path = pathAfter("GET", "/1/files/sandbox/")) {
        const auto file = service.files.find(*path);
        if (file == service.files.end()) return {404, R"({"error": "File not found"})"};
        return {200, file->second.content, "application/octet-stream"};
    }
    return {400, R"({"error": "Unknown request"})"};
}

}  // namespace

Reply answer(FileHosting& service, const Request& request, std::int64_t nowMs) {
    // Pages are served before the count below, so a login does not shift the numbers by which a
    // test sets its troubles.
    if (request.target.starts_with("/1/connect_login")) return fileLoginPage(service, request.target);
    if (request.target.starts_with("/1/connected"))
        return {200, "<p>Done. Copy the address of this page into the app.</p>", "text/html"};
    // Counted before the lookup, so the first request is number 1. Requests that are then refused
    // for their authorization count too.
    const auto trouble = service.troubles.find(++service.requests);
    if (trouble == service.troubles.end()) return answerForFile(service, request, nowMs);
    switch (trouble->second) {
        case FileHosting::Lost:
            return {.isLost = true};
        case FileHosting::Unheard:
            // Called for its effect on the files; its reply is thrown away.
            answerForFile(service, request, nowMs);
            return {.isLost = true};
        case FileHosting::Unauthorized:
            return {401, R"({"error": "Not authorized"})"};
        case FileHosting::Full:
            return {507, R"({"error": "Over quota"})"};
        // Leads to the page after the `switch`, which has status 200 though it is no JSON.
        case FileHosting::Noise:
            break;
    }
    return {200, "<html>Log in to the network of this hotel</html>", "text/html"};
}

}  // namespace standIn
