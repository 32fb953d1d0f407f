#pragma once

#include <cstdint>
#include <nlohmann/json.hpp>

#include "XDCommon/Shield.h"
#include "XDCommon/XD.h"
#include "XDCommon/styles.h"
#include "base/json.h"
#include "cloud/utilsCloudReport.h"
#include "data/settings/Setting.h"

class XDTextTimeSince;

namespace social {

// The cloud service's last answer about a record, and when it came, by this device's clock.
struct LatestAnswer {
    Json data{};  // null: nothing yet
    std::optional<std::int64_t> time{};

    static LatestAnswer fromJson(const Json&);
    Json toJson() const;
};

}  // namespace social

// A box with data about a record that only the cloud service has. It shows the stored answer at once, with
// its age. It asks again when that is too old, or after a double tap.
class XDCWidgetBox : public XD {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<std::string> cwidgetName;  // its kind; part of the key under which the answer is stored
        Required<Uuid> recordUUID;
        Required<int> autoRefreshSeconds;
        std::int64_t since = 0;  // answers from before this time are too old
        Frame style = styles::cwidgetArcherStats;
    };
    ui::Size measure() const override { return size_; }

    void updateIfNecessary();  // reports no failure, since the archer has not asked
    void setIsEnabled(bool);   // a disabled one is hidden, and never asks

protected:
    explicit XDCWidgetBox(const Options&);  // disabled
    double maxWidth() const { return size_.w; }

    // false: not sent. The handlers may run after the box was removed.
    virtual bool fetchData(utilsCloudReport::Handlers) = 0;
    virtual Ptr<Component> buildRendering(const Json& data) = 0;

private:
    bool tap(int count);
    void fetchServerUpdate(bool isAskedFor);
    void updateView();

    const ui::Size size_;
    const int autoRefreshSeconds_;
    const std::int64_t since_;
    const Setting<social::LatestAnswer> latest_;
    bool isEnabled_ = false, isBusy_ = false;
    Ptr<XD> view_;
    Ptr<XDTextTimeSince> updated_;
    Shield::Holder busy_;
    Timer retry_{};
};
