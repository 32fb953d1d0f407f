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

// What the service last told of a record, and when, by the clock of this device.
struct LatestAnswer {
    Json data{};  // null: nothing yet
    std::optional<std::int64_t> time{};

    static LatestAnswer fromJson(const Json&);
    Json toJson() const;
};

}  // namespace social

// A box with what only the service knows of a record. The device keeps the last answer, so the box shows it
// at once, with its age. It asks again when that is too old, and leaves it readable meanwhile, or at a double
// tap.
class XDCWidgetBox : public XD {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<std::string> cwidgetName;  // its kind; the answer is kept under it
        Required<Uuid> recordUUID;
        Required<int> autoRefreshSeconds;
        std::int64_t since = 0;  // an answer from before that time is too old, too
        Frame style = styles::cwidgetArcherStats;
    };
    ui::Size measure() const override { return size_; }

    void updateIfNecessary();  // says nothing if that fails: nobody has asked for it
    void setIsEnabled(bool);   // a disabled one is hidden, and never asks

protected:
    explicit XDCWidgetBox(const Options&);  // disabled
    double maxWidth() const { return size_.w; }

    // false: not sent. The answer may come after the box has gone.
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
