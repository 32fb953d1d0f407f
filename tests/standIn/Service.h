#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <string>
#include <vector>

// The cloud service as the app sees it: a function that answers a request at a given time. It is a test tool,
// not a service for real data. It shares no code with the app, so that it does not share its faults.
namespace standIn {

using Json = nlohmann::json;

struct Request {
    std::string method, target;                  // as in the request line
    std::map<std::string, std::string> headers;  // their names in lower case
    std::string body;

    void addHeader(std::string name, const std::string& value);
};

struct Reply {
    int status = 200;
    std::string body{}, type = "application/json";
    double afterMs = 0;
    bool isLost = false;  // the connection breaks instead
};

// What goes wrong with the next request of a name, such as "pullChangeRecords".
struct Trouble {
    enum Kind {
        Unauthorized,  // 401
        BadGateway,    // 502
        Empty,
        Noise,    // a reply that is no JSON
        Refused,  // a reply that refuses the request, with `reason`
        Late,     // the reply comes `ms` later
        Lost,     // the request never arrives
        Unheard,  // the request is carried out, but the reply is lost
    } kind;
    std::string reason{};
    double ms = 0;
};

struct Record {
    Json columns = Json::object();              // as they were uploaded
    std::string picture{};                      // of a `media` record, in Base64
    std::string device{};                       // the device that wrote it last
    std::int64_t createdAt = 0, updatedAt = 0;  // ms; no two versions of a record share a second
    std::set<std::string> readers{};            // the users whose devices have it
    bool isDeleted = false;
    bool isDraft = false;  // made from the form for an account, until a device sends the record

    std::int64_t seconds() const { return updatedAt / 1000; }
};

// The records that wait for a device, which gets their newest versions. Each record has one place in the
// list. A later version keeps that place and gets a new `id`.
class Changes {
public:
    struct Change {
        std::int64_t id;
        std::string table, uuid;
        std::int64_t from = 0;  // ms; the device is not told before
    };

    void add(Change);
    void acknowledge(const std::set<std::int64_t>& ids);
    void drop(const std::string& table, const std::string& uuid);
    bool has(const std::string& table, const std::string& uuid) const;
    std::vector<Change> first(std::size_t count, std::int64_t now) const;
    std::size_t count(std::int64_t now) const { return first(inOrder_.size(), now).size(); }

private:
    std::map<std::int64_t, Change> inOrder_;
    std::map<std::pair<std::string, std::string>, std::int64_t> places_;
    std::int64_t lastPlace_ = 0;
};

struct Device {
    std::string user{}, key{}, secret{}, role = "VOID", state = "SYNCHRONIZING";
    std::int64_t heardAt = 0;
    Changes changes{};

    // During its first synchronisation: what it has of each table, and what is still to do for the present
    // one.
    struct Held {
        std::int64_t seconds = 0;  // of the version; 0: it was never exchanged
        std::string parent{};
    };
    std::map<std::string, std::map<std::string, Held>> held{};
    std::deque<std::string> todo{};
};

struct Account {
    std::string username, password, email, type, name, code;
    bool isActive = false;
};

using Table = std::map<std::string, Record>;  // by uuid

struct Service {
    std::map<std::string, Account> accounts{};  // by user
    std::map<std::string, Device> devices{};    // by their identifiers
    std::map<std::string, Table> tables{};
    std::map<std::string, std::map<std::string, std::string>> participants{};  // status, by match and archer
    std::map<std::string, std::deque<Trouble>> troubles{};                     // by the request's name
    std::set<std::string> neverTaken{};                                        // records that it refuses
    // Every second event reaches other devices this much later than its rounds and arrows.
    std::int64_t eventsAreLateByMs = 0;

    // How requests for reports are answered: with what a test has recorded, by the path after "secure/", for
    // example "fetchFaceGroupCounts/" + archer; otherwise by `computeReport`, or as if nothing was shot.
    std::map<std::string, Json> reports{};
    std::function<Json(const std::string& request, const std::vector<std::string>& path, const Json& options)>
        computeReport{};
    std::string animals{};             // the archive with the pictures of 3D targets
    std::vector<std::string> mails{};  // that it has sent
    double cloudVersion = 1.8;
    std::int64_t lastNumber = 0;  // of changes, keys, codes and relations
};

Reply answer(Service&, const Request&, std::int64_t nowMs);
Json serverRecord(const Record&);  // as a device gets it

}  // namespace standIn
