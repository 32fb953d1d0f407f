/*
 * Gives a test a device whose requests are answered in memory. The device's network function calls
 * Service, which notes the request and picks a reply by the start of its path, or a plain ok if
 * none fits. Test and device share one Service, so replies can be changed while the device runs.
 */
#pragma once

#include <nlohmann/json.hpp>
#include <set>

#include "cloud/UtilsCloud.h"
#include "support/OnScreen.h"

// A device whose cloud service answers from a script.
struct Service {
    std::map<std::string, std::optional<sys::Reply>>
        replies;                         // by the path of the request; empty: no reply ever comes
    std::vector<sys::Request> requests;  // except the pings

    static std::string pathOf(const std::string& url) {
        const std::size_t begin = url.find('/', url.find("://") + 3) + 1;
        return url.substr(begin, url.find('?') - begin);
    }
    static sys::Reply json(Json reply, int status = 200) {
        // emplace keeps a status that the test has set itself.
        reply.emplace("status", "ok");
        return {.status = status, .body = reply.dump()};
    }

    std::optional<sys::Reply> operator()(const sys::Request& request) {
        const std::string path = pathOf(request.url);
        if (path != "public/availability") requests.push_back(request);
        // Keys are tried in sorted order, so a short key hides longer ones that begin with it.
        for (const auto& [known, reply] : replies)
            if (path.starts_with(known)) return reply;
        return json({});
    }
    std::vector<std::string> paths() const {
        std::vector<std::string> paths;
        for (const sys::Request& request : requests) paths.push_back(pathOf(request.url));
        return paths;
    }
};

struct WithService : OnScreen {
    // The base is built before the members, so its handler captures the parameter and not
    // keptService.
    explicit WithService(std::shared_ptr<Service> with = std::make_shared<Service>())
        : OnScreen({.services = allServices},
                   [with](const sys::Request& request) { return (*with)(request); }),
          service(*with),
          keptService(with) {
        advance(1000);
    }
    Service& service;
    const std::shared_ptr<Service> keptService;
};
