#pragma once

#include <string>

#include "app/routes/cloud.h"
#include "base/json.h"
#include "display/overlays/FramedOverlay.h"

// The ways into the cloud, and for an account that is not activated yet, the ways on.
class OverlayCloudAccount final : public FramedOverlay<route::OverlayCloudAccount> {
public:
    void open(const Route&) override;
    bool handleBackKeyReleased() override;

private:
    struct Way;
    struct Field;
    static const Way ways[];
    static const Way* wayOn();  // after an account was made
    static const Field username, password, email, code;

    void choose(const Way*);  // nullptr: the archer has yet to choose
    void showWays();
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
    const Way* way_ = nullptr;
    ui::NodeRef page_;
};
