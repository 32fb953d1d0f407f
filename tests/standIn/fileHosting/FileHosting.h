#pragma once

#include <cstdint>
#include <map>
#include <string>

// The file-hosting service as the app sees it: one plain function from request to reply, with the time handed
// in. It is a test tool and no service for real data. It shares no code with the app, or it would share its
// faults.
namespace fileHosting {

struct Request {
    std::string method, target;   // as in the request line
    std::string authorization{};  // the header of this name
    std::string body{};
};

struct Reply {
    int status = 200;  // 0: the connection breaks in its place
    std::string body{}, type = "application/json";
};

enum class Trouble {
    Lost,          // the request never arrives
    Unheard,       // it is done, and the reply is lost
    Unauthorized,  // 401
    Full,          // 507
    Noise,         // 200, and a page of another service
};

struct Service {
    std::string key, secret;  // that it has given to the makers of the app

    struct Kept {
        std::string content;
        std::int64_t modified;
    };
    std::map<std::string, Kept> files{};          // by their path in the app's folder: "uploads/archery.db"
    std::map<std::string, std::string> tokens{};  // of those who have allowed the app, with their secrets

    int requests = 0;                   // for files, so far
    std::map<int, Trouble> troubles{};  // by the number of the request, from 1
};

Reply answer(Service&, const Request&, std::int64_t now);

}  // namespace fileHosting
