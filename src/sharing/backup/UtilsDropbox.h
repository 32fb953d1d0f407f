#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "base/Present.h"
#include "platform/sys.h"

// The archer's account with the file-hosting service, and this app's own folder in it.
class UtilsDropbox : public Present<UtilsDropbox> {
public:
    enum class Status { uninitialized, connected, disconnected };

    void init(std::string key, std::string secret);  // with which this app is registered at the service
    Status getStatus() const;
    static bool isSetUp();  // this build has the addresses of a service

    // Opens the service's login page. `callback` runs when the archer has allowed or refused the app, but not
    // if the page is closed.
    void connect(std::function<void()> callback);
    void disconnect();

    // These need a connection. Paths are relative to the app's folder.
    using Listener = std::function<void(const sys::Reply&)>;
    struct Transfer {
        std::string dropBoxPath, mimeType;
        File localFile;
        std::function<void(std::int64_t done, std::int64_t total)> onProgress{};  // total 0 or less: unknown
    };
    void getMeta(Scope& owner, const std::string& path, Listener);
    void putFile(Scope& owner, const Transfer&, Listener);
    void getFile(Scope& owner, const Transfer&, Listener);  // writes the file only if the status is 200

    // Finds the seconds by which this device's clock is ahead of the service's; none: unknown.
    void determineTimeDifference(Scope& owner, std::function<void(std::optional<std::int64_t>)> callback);

private:
    struct Tokens {
        std::string token, secret;
    };
    struct LoginEnd {
        std::optional<Tokens> tokens;  // none: the archer has refused
    };
    static std::optional<LoginEnd> endOfLogin(const std::string& address);  // none: the login is not finished
    bool mayLoad(const std::string& address);
    void finishLogin(const LoginEnd&);
    void askForLastAddress(const std::string& loginPage);
    std::string loginPage() const;

    void demandConnection(const char* operation) const;
    std::pair<std::string, std::string> authorization() const;

    std::string key_, secret_;
    // none: has to be read from the stored secrets.
    mutable std::optional<Status> status_ = Status::uninitialized;
    std::function<void()> pendingConnect_;
    Scope login_;  // owns the windows of the login
    Scope scope_;
};

inline UtilsDropbox& dropbox() {
    return UtilsDropbox::get();
}

bool isSuccess(const sys::Reply&);  // any status of 2xx
bool isHostFull(const sys::Reply&);
