#pragma once

#include <optional>

#include "standIn/Service.h"

namespace standIn {

// One request on its way to its reply.
struct Call {
    Service& service;
    std::int64_t now;                         // ms
    std::vector<std::string> path;            // what follows the request's name, decoded
    std::map<std::string, std::string> form;  // the body, by its type
    Json body;
    std::string deviceId;
    Device* device = nullptr;  // the device whose key and secret came with the request

    const std::string& segment(std::size_t) const;       // throws a `Refusal` when it is missing
    const std::string& field(const std::string&) const;  // of the form; empty: absent
};

inline const std::string& caller(const Call& call) {  // the identifier of the user who sends the request
    return call.device->user;
}

struct Refusal {
    Json reply;
};
struct WrongCredentials {};

[[noreturn]] void refuse(const std::string& message, Json more = Json::object());

struct Route {
    std::string_view method, path;  // without the parts of the path that vary
    Json (*handle)(Call&);          // returns the reply, to which `status` is added; a text is a page
};
extern const std::vector<Route> accountRoutes, firstSyncRoutes, exchangeRoutes, peopleRoutes, matchRoutes,
    reportRoutes;

std::string textOf(const Json& object, const char* key);              // empty: it has no such text
std::optional<double> numberOf(const Json& object, const char* key);  // also one that is written as text
std::string isoTime(std::int64_t ms);

}  // namespace standIn
