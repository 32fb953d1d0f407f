#pragma once

#include "standIn/Service.h"

namespace standIn {

// The file-hosting service, with one account of an archer.
struct FileHosting {
    std::string key = "placeholder0000", secret = key;  // given to the developers of the app

    struct Kept {
        std::string content;
        std::int64_t modified;  // seconds
    };
    std::map<std::string, Kept> files{};          // by their path in the app's folder: "uploads/archery.db"
    std::map<std::string, std::string> tokens{};  // of the logins that have been allowed, with their secrets

    enum Trouble {
        Lost,          // the request never arrives
        Unheard,       // the request is carried out, but the reply is lost
        Unauthorized,  // 401
        Full,          // 507
        Noise,         // 200, with the page of another service
    };
    int requests = 0;                   // so far, without those for web pages
    std::map<int, Trouble> troubles{};  // by the number of the request, from 1
};

Reply answer(FileHosting&, const Request&, std::int64_t nowMs);

}  // namespace standIn
