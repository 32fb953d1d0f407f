#pragma once

#include "base/UtilsTranslation.h"
#include "data/XLogicDatabase.h"
#include "support/PlainRun.h"

// A plain run with English texts and the open database of its edition. On the folder of an earlier run it is
// the next start of the app.
class DatabaseRun : public PlainRun {
public:
    explicit DatabaseRun(RunOptions options = {}, std::shared_ptr<TemporaryFolder> in = {})
        : PlainRun(std::move(options), std::move(in)) {
        const File file{"archery.db", Folder::Documents};
        if (!utilsFile::fileExists(file))
            db().replace(
                file, {edition() == Edition::Coach ? "coach/archerySample.db" : "archer/archerySample.db"});
        db().open(file, {});
        db().clearCaches();
    }

private:
    UtilsTranslation texts_{"en"};
    XLogicDatabase database_;
};
