#pragma once

#include "base/storage/files.h"
#include "base/time/Clock.h"
#include "platform/test/Device.h"
#include "standIn/fileHosting/FileHosting.h"

// The file-hosting service that devices of a test reach under the addresses of `allServices`.
class HostedFiles {
public:
    standIn::FileHosting service;
    int silentFrom = 0;        // the number of the first request that gets no answer; 0: none
    std::int64_t isAhead = 0;  // by how many seconds its clock is ahead of the device's
    bool isDeviceFull = false;

    test::Server server() {
        return [this](const sys::Request& request) -> test::Answer {
            const auto reply = answer(request);
            if (silentFrom > 0 && service.requests >= silentFrom) return {};
            if (isDeviceFull && request.download) return sys::Reply{.networkError = true, .isDiskFull = true};
            if (reply.isLost) return sys::Reply{.networkError = true};
            return sys::Reply{.status = reply.status, .body = reply.body};
        };
    }

    // As a browser finds it: the address behind "Allow" on the login page.
    std::string allow(const std::string& loginPage) {
        return "https://www.files.localhost" + firstLink(answer({.url = loginPage}).body);
    }
    static std::string firstLink(const std::string& page) {
        const std::string link = "href=\"";
        const std::size_t start = page.find(link) + link.size();
        return page.substr(start, page.find('"', start) - start);
    }

private:
    standIn::Reply answer(const sys::Request& request) {
        const std::size_t target = request.url.find('/', request.url.find("://") + 3);
        standIn::Request same{request.method, request.url.substr(target), {}, request.body};
        for (const auto& [name, value] : request.headers) same.addHeader(name, value);
        if (request.upload) same.body = utilsFile::readFile(*request.upload).value_or("");
        return standIn::answer(service, same, (Clock::epoch() + isAhead) * 1000);
    }
};
