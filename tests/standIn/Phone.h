#pragma once

#include <functional>

#include "standIn/Service.h"

namespace standIn {

// Any other device, for a test of the app: it only sends requests. A refusal is returned as a reply; a status
// other than 200 is thrown.
class Phone {
public:
    Phone(Service&, std::function<std::int64_t()> clock, std::string id, std::string user);

    Reply send(const std::string& path, const std::string& body = "", const std::string& type = "");
    Json get(const std::string& path);  // `path`: what follows "secure/"
    Json post(const std::string& path, const Json& body);
    Json form(const std::string& path, const std::string& fields);  // `path`: what follows "public/"

    // The steps from a new account to a device that is synchronised. The e-mail address is the name at
    // example.org, the password "secret".
    void join(const std::string& name, const std::string& type = "ARCHER");
    void openAccount(const std::string& name, const std::string& type = "ARCHER");
    Json logIn(const std::string& name);
    void startSync();  // a first synchronisation in which no record is sent either way

    // Owned by the phone's user, unless the row names an owner.
    Json push(const std::string& table, Json row);
    Json changes();  // the changes since the last call, which it acknowledges

    const std::string id, user;

private:
    Service& service_;
    std::function<std::int64_t()> clock_;
    std::string key_, secret_;
};

std::string mailOf(const std::string& name);
std::string rowId(int number);  // for rows that a test makes up

}  // namespace standIn
