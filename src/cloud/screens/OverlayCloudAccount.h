#pragma once

#include <string>

#include "app/routes/cloud.h"
#include "base/json.h"
#include "display/overlays/FramedOverlay.h"

// Creates an account or logs in. Then it activates the account, or disconnects this device.
class OverlayCloudAccount final : public FramedOverlay<route::OverlayCloudAccount> {
public:
    void open(const Route&) override;
    bool handleBackKeyReleased() override;

private:
    struct Task;
    struct Field;
    static const Task tasks[];
    static const Task* activation();  // what comes after an account was created
    static const Field username, password, email, code;

    void choose(const Task*);  // nullptr: none yet
    void showTasks();
    void addForm(XD& page);
    void edit(const Field&);
    void doIt();

    void createAccount();
    void logIn();
    void askForForgotten();
    void activate();
    void askForNewCode();
    void disconnect();

    void takeAccount(const Json& reply);
    void takeOver(const Json& reply);
    void connected();
    void close();
    void wentBack() override {}

    std::function<void()> successCallback_;
    std::string email_, code_;
    const Task* task_ = nullptr;
    ui::NodeRef page_;
};
