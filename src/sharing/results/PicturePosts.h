#pragma once

#include "base/Scope.h"
#include "base/basics.h"

class XLogicMedia;

// Posts pictures, one at a time to each network. What cannot be posted now is refused.
class PicturePosts {
public:
    explicit PicturePosts(Scope& owner) : owner_(owner) {}

    void toFacebook(const Ptr<XLogicMedia>&);  // nullptr: refused
    void toTwitter(const Ptr<XLogicMedia>&);
    void forget() { isFacebooking_ = isTweeting_ = false; }  // for screens that are shown again

private:
    Scope& owner_;
    bool isFacebooking_ = false, isTweeting_ = false;
};
