#pragma once

#include "XDCommon/XD.h"

// The page of one tab of an `XDTabBar`, built when it is first shown.
class XDTabPanel : public XD {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<std::string> id, name;  // the name is the title of its tab
    };
    explicit XDTabPanel(const Options&);

    const std::string& getId() const { return box().id; }
    const std::string& getName() const { return title_; }
    virtual std::string getIconPath() const { return {}; }
    virtual std::string getIconTapString() const { return {}; }

    // An override, to refresh or suspend something, calls these.
    virtual void show();
    virtual void hide() { visible(false); }

    bool handleBackKeyReleased() override { return visible() && XD::handleBackKeyReleased(); }
    void removed() override { hide(); }

protected:
    virtual void render() = 0;
    double maxWidth() const { return *box().maxWidth; }
    double maxHeight() const { return *box().maxHeight; }

private:
    std::string title_;
    bool wasRendered_ = false;
};
