#pragma once

#include "app/routes/social.h"
#include "display/scenes/PaperScene.h"

class XDPickerUser;

// An archer's friends or coaches, or a coach's archers, with a button to find another.
class SceneManageRelationships final : public PaperScene<route::SceneManageRelationships> {
public:
    SceneManageRelationships() : PaperScene({.profileCallback = XDProfileButton::DEFAULT}) {}
    void open(const Route&) override;
    void didShow() override;
    void didHide() override;

private:
    void findUser(const Uuid& user, XEnumUserType wanted);

    Ptr<XD> content_;
    Ptr<XDPickerUser> picker_;
};
