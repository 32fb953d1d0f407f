#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "data/sync/ServerLink.h"

// All requests to the cloud service go through these functions:
//
//     return send({.path = "secure/findMatches", .isBusy = true}, {}, {scope_, {.ok = show}});
//
// An empty reply is reported by the text of the request, if there is one: "noReply_findMatches".
namespace cloud {

enum class Headers { Secure, Form, Public };

struct Request {
    std::string_view path;  // a literal, without a leading "/"
    bool isPost = false;
    Headers headers = Headers::Secure;
    double seconds = 45;          // until it fails without an answer
    bool isBusy = false;          // the activity indicator shows until the reply
    bool flashesDownload = true;  // the badge flashes when the reply comes
    bool isBackground = false;    // the app sends it by itself, and reports only repeated failures
};

struct Payload {
    std::vector<std::string> segments{};  // follow the path, each after a "/"
    std::string body{};                   // a form or JSON text
};

// false: the request cannot be sent now, and no handler runs. The archer was told, unless it `isBackground`.
bool send(const Request&, const Payload&, Replies);

// The same for a page instead of JSON. A failure gives a page with one sentence.
bool sendForPage(const Request&, const Payload&, Scope& owner, std::function<void(std::string html)>);

std::string urlencode(std::string_view);  // for values of a form and free text in a path

}  // namespace cloud
