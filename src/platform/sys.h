#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "base/Scope.h"
#include "base/storage/files.h"

// What the app asks of the device and of the world. Answers come later, on the loop, and only while their
// owner exists.
namespace sys {

// Shows a question over everything. It blocks other input until a button is chosen; buttons count from 1.
// Alerts show one after another, and each closes with its owner. `usual` is the button of the Return key.
void alert(Scope& owner, std::string title, std::string text, std::vector<std::string> buttons,
           std::function<void(int button)> = {}, int usual = 1);

[[nodiscard]] Hold busy();  // the activity indicator shows, and blocks input, while anybody holds it
void dropBusy();            // even if it is held, for the report of a fatal error

struct Attachment {
    File file;
    std::string type;
};
struct Mail {
    std::string to{}, subject{}, body{};
    bool html = false;
    std::string plainBody{};  // the same as `body`, where that is HTML, for programs that take text only
    std::vector<Attachment> files{};
};
void mail(Mail);

struct Share {
    std::string network{}, text{}, link{};
    std::optional<File> picture{};
};
bool canShare(const std::string& network);  // "facebook", "twitter"; "": any
void share(Scope& owner, Share, std::function<void(bool cancelled)>);

// The phone's own login to a social network, and what the app then posts there. A desktop has none.
struct SocialReply {
    enum End { Done, Failed, Abandoned } end = Done;
    std::string text{};  // why it has failed
};
struct GraphRequest {
    std::string path{};
    std::vector<std::pair<std::string, std::string>> parameters{};
    std::optional<File> source{};  // a picture
};
void logIntoNetwork(Scope& owner, std::string appId, std::vector<std::string> permissions,
                    std::function<void(const SocialReply&)>);
void postToNetwork(Scope& owner, GraphRequest, std::function<void(const SocialReply&)>);

// Opens an http, https, mailto or tel address in another program. Without a program for it, the address is
// shown and copied. False: it is another kind of address.
bool openOutside(const std::string& address);

struct WebPopup {
    std::variant<std::string, File> page{};
    std::function<bool(const std::string& address)> onRequest{};
};
// One at a time; false: this device has none. `onRequest` sees each address before it loads, and refuses it
// by false.
bool openWeb(WebPopup);
void closeWeb();

enum class Source { Library, Camera };
bool has(Source);
enum class Pick { Done, Cancelled, Unreadable, TooLarge, NotWritten };  // only the first leaves a file
// A picture that is chosen after its owner has ended is not kept.
void pickPicture(Scope& owner, Source, File to, std::function<void(Pick)>);

struct Request {
    std::string method = "GET", url{};
    std::vector<std::pair<std::string, std::string>> headers{};
    std::string body{};
    std::optional<File> upload{}, download{};
    double seconds = 60;  // may pass without a byte moving; 0: no limit
    std::function<void(std::int64_t done, std::int64_t total)> onProgress{};  // total 0 or less: unknown
};
struct Reply {
    bool networkError = false;
    int status = 0;
    std::string body{};
    bool isDiskFull = false;  // the download did not fit: a `networkError`, too
};
enum class Call : std::uint64_t { None };
Call http(Scope& owner, Request, std::function<void(const Reply&)>);  // cancelled when its owner ends
void cancel(Call);                                                    // the reply handler never runs after it

std::optional<int> play(const std::string& sound, double volume, bool loop = false);  // the channel
void stop(int channel);

void zip(Scope& owner, File source, File archive, std::function<void(bool ok)>);  // one file
// Makes the folder, which must not exist yet; the names of the files are relative to it.
void unzip(Scope& owner, File archive, File folder,
           std::function<void(bool ok, std::vector<std::string> files)>);

std::array<unsigned char, 20> sha1(std::string_view);
[[nodiscard]] Hold keepAwake();  // the screen stays lit while anybody holds it

}  // namespace sys
