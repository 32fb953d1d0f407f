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

    void init(std::string key, std::string secret);  // of this build's registration with the service
    Status getStatus() const;
    static bool isSetUp();  // the build names the hosts of a service

    // Opens the service's login page. `callback` hears that the archer has allowed or refused the app, and
    // nothing when the page is closed before that.
    void connect(std::function<void()> callback);
    void disconnect();

    // Only while connected. Paths count from the app's folder.
    using Listener = std::function<void(const sys::Reply&)>;
    struct Transfer {
        std::string dropBoxPath, mimeType;
        File localFile;
        std::function<void(std::int64_t done, std::int64_t total)> onProgress{};  // total 0 or less: unknown
    };
    void getMeta(Scope& owner, const std::string& path, Listener);
    void putFile(Scope& owner, const Transfer&, Listener);
    void getFile(Scope& owner, const Transfer&, Listener);  // the file is written on status 200 alone

    // How many seconds this device's clock is ahead of the service's; none: that could not be found out.
    void determineTimeDifference(Scope& owner, std::function<void(std::optional<std::int64_t>)> callback);

private:
    struct Tokens {
        std::string token, secret;
    };
    struct LoginEnd {
        std::optional<Tokens> tokens;  // none: the archer has refused
    };
    static std::optional<LoginEnd> endOfLogin(const std::string& address);  // none: the page goes on
    bool mayLoad(const std::string& address);
    void finishLogin(const LoginEnd&);
    void askForLastAddress(const std::string& loginPage);
    std::string loginPage() const;

    void demandConnection(const char* operation) const;
    std::pair<std::string, std::string> authorization() const;

    std::string key_, secret_;
    mutable std::optional<Status> status_ = Status::uninitialized;  // none: as the secrets say
    std::function<void()> pendingConnect_;
    Scope login_;  // its windows
    Scope scope_;
};

inline UtilsDropbox& dropbox() {
    return UtilsDropbox::get();
}

bool isSuccess(const sys::Reply&);  // any status of 2xx
