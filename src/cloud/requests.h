#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/sync/ServerLink.h"

// The one way to the cloud service. Each request that the service knows is a row of its own, beside whoever
// sends it:
//
//     constexpr Request findMatches{.name = "findMatches", .path = "secure/findMatches", .isBusy = true};
//     return send(findMatches, {}, {scope_, {.ok = show}});
namespace cloud {

enum class Headers { Secure, Form, Public };

struct Request {
    std::string_view name;  // of the operation
    std::string_view path;  // without a leading "/"
    bool isPost = false;
    Headers headers = Headers::Secure;
    double seconds = 45;            // without an answer
    bool isBusy = false;            // the activity indicator shows until the reply
    bool flashesDownload = true;    // the badge tells of the reply, too
    std::string_view emptyReply{};  // what the archer reads when the reply is empty
};

struct Sent {
    std::vector<std::string> segments{};  // follow the path, each after a "/"
    std::string body{};                   // a form or JSON text
};

// false: the service isn't available, and the archer has been told; no handler runs.
bool send(const Request&, const Sent&, Replies);

std::string urlencode(std::string_view);  // for values of a form and free text in a path

}  // namespace cloud
