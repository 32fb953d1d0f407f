#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "data/sync/ServerLink.h"

// The one way to the cloud service. Each request that the service knows is a row of its own, beside whoever
// sends it:
//
//     return send({.path = "secure/findMatches", .isBusy = true}, {}, {scope_, {.ok = show}});
//
// An empty reply is told by the text of its own, if there is one: "noReply_findMatches".
namespace cloud {

enum class Headers { Secure, Form, Public };

struct Request {
    std::string_view path;  // a literal, without a leading "/"
    bool isPost = false;
    Headers headers = Headers::Secure;
    double seconds = 45;          // without an answer
    bool isBusy = false;          // the activity indicator shows until the reply
    bool flashesDownload = true;  // the badge tells of the reply, too
    bool isUnasked = false;       // no touch has asked for it: not each failure is told
};

struct Sent {
    std::vector<std::string> segments{};  // follow the path, each after a "/"
    std::string body{};                   // a form or JSON text
};

// false: the service cannot be asked now, and no handler runs. Whoever has touched something has been told.
bool send(const Request&, const Sent&, Replies);

// For a page instead of JSON. What fails becomes a page with one sentence.
bool sendForPage(const Request&, const Sent&, Scope& owner, std::function<void(std::string html)>);

std::string urlencode(std::string_view);  // for values of a form and free text in a path

}  // namespace cloud
