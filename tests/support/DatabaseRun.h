#pragma once

#include "base/text/UtilsTranslation.h"
#include "data/XLogicDatabase.h"
#include "support/PlainRun.h"

// A plain run with English texts and the open database of its edition, re-keyed as after a first start. On
// the folder of an earlier run it is the next start of the app.
class DatabaseRun : public PlainRun {
public:
    explicit DatabaseRun(RunOptions options = {}, std::shared_ptr<TemporaryFolder> in = {})
        : PlainRun(std::move(options), std::move(in)) {
        std::string failure = "its opening did not end";
        db().setupDB([&](bool, const std::string& reason) { failure = reason; });
        advance(0);
        if (!failure.empty()) throw Error("No database: " + (errors.empty() ? failure : errors.front()));
        notices.said.clear();
        log.clear();
    }

private:
    UtilsTranslation texts_{"en"};
    XLogicDatabase database_;
};
