#pragma once

#include <gmock/gmock.h>

#include <chrono>

#include "support/HostedFiles.h"
#include "support/InHand.h"
#include "support/startSetUp.h"

// An archer's phone whose backup panel can be opened. Its clock goes right, as the dates of files do.
class ArchersPhone : public InHand {
public:
    explicit ArchersPhone(HostedFiles& files, const std::string& folder, StartOptions options = {})
        : InHand(with(std::move(options), folder), files.server()) {
        test::program(startSetUp);
        start();
        settle();
    }
    void openPanel() { press({"#SETUP", "#DROPBOX"}); }
    void connect(HostedFiles& files) {
        press("#AUTHORIZE");
        web(files.allow(logged("web").back()["page"]));
        settle();
    }
    void confirm(const std::string& button) {
        answer(button);
        settle();
    }

private:
    static StartOptions with(StartOptions options, const std::string& folder) {
        using std::chrono::system_clock;
        options.folder = folder;
        options.services = allServices;
        options.epoch = system_clock::to_time_t(system_clock::now());
        return options;
    }
};
