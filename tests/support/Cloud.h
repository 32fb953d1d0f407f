#pragma once

#include "standIn/Phone.h"
#include "support/Handset.h"

// The stand-in of the cloud service, for devices that run one after another.
class Cloud {
public:
    standIn::Service service;
    std::int64_t secondsAhead = 0;  // of the running device, whose clock is late

    // For the devices' constructor, with `services` set to `allServices`.
    test::Server server();

    // The archer of the running device has an account of that name from now on, and the two are in step, as
    // after the first synchronisation.
    void connect(Handset&, const std::string& name = "robin");

    // The running device joins the account of that name, or a new one, as by the account screen. Its first
    // synchronisation begins.
    void join(const std::string& name = "robin");

    // The phone of somebody else, who has an account of that name; "COACH" is the other type.
    standIn::Phone phone(const std::string& name, const std::string& type = "ARCHER");

private:
    standIn::Phone ownPhone();  // speaks for the running device
    void takeCredentials(const std::string& name);
};

// A device that is connected, for a test that asks for no more: `struct Friends : Connected<OnScreen> {};`
template <class Device>
struct Connected : Cloud, Device {
    explicit Connected(StartOptions options = {}) : Device(atServices(std::move(options)), server()) {
        connect(*this);
    }

private:
    static StartOptions atServices(StartOptions options) {
        if (options.services.empty()) options.services = allServices;
        return options;
    }
};
