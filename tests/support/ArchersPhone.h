/*
 * Runs the set-up program on a handset and presses its way through the backup panel for a test.
 * Both public constructors fill in the options and pass them to the private one, which starts the
 * program and lets it settle. The two ways to connect differ in who provides the authorisation
 * page: the HostedFiles object or a service reached over the network.
 */
#pragma once

#include <gmock/gmock.h>

#include <chrono>

#include "support/Handset.h"
#include "support/HostedFiles.h"
#include "support/RunningServices.h"
#include "support/startSetUp.h"

// An archer's phone whose backup panel can be opened. Its clock shows the real time, like the dates of files.
class ArchersPhone : public Handset {
public:
    explicit ArchersPhone(HostedFiles& files, const std::string& folder, StartOptions options = {})
        : ArchersPhone(with(std::move(options), folder, allServices), files.server()) {}
    ArchersPhone(const RunningServices& services, const std::string& folder, StartOptions options = {})
        : ArchersPhone(with(std::move(options), folder, services.settings()), test::Server()) {}
    void openPanel() { press({"#SETUP", "#DROPBOX"}); }
    void connect(HostedFiles& files) {
        press("#AUTHORIZE");
        web(files.allow(logged("web").back()["page"]));
        settle();
    }
    void connect() {  // over the network
        press("#AUTHORIZE");
        // Keeps what stands before "/1/", because the link found in the reply is appended to it.
        const std::string page = logged("web").back()["page"], host = page.substr(0, page.find("/1/"));
        // The reply comes to a callback, so host is captured by copy.
        sys::http(appScope(), {.url = page},
                  [this, host](const sys::Reply& reply) { web(host + HostedFiles::firstLink(reply.body)); });
        settle();
    }
    void confirm(const std::string& button) {
        answer(button);
        settle();
    }

private:
    ArchersPhone(const StartOptions& options, const test::Server& server) : Handset(options, server) {
        test::program(startSetUp);
        start();
        settle();
    }
    // Replaces the folder, services and epoch of the given options; the others stay.
    static StartOptions with(StartOptions options, const std::string& folder, const std::string& services) {
        using std::chrono::system_clock;
        options.folder = folder;
        options.services = services;
        options.epoch = system_clock::to_time_t(system_clock::now());
        return options;
    }
};
