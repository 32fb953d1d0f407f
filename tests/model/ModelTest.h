#pragma once

#include "data/Record.h"
#include "data/SeededDatabase.h"
#include "model/Deletion.h"
#include "model/installModel.h"

// A first database with the model installed and the change log on.
struct ModelTest : SeededDatabase {
    explicit ModelTest(RunOptions options = {}) : SeededDatabase(std::move(options)) {
        installModel();
        changeLog().enableStoreToLog();
    }

    static std::string text(const Uuid& uuid) { return std::string(uuid.text()); }
    static Json rowOf(const Record& record) { return db().row(record.table(), record.uuid); }
    Lines said() { return std::exchange(run.notices.said, {}); }

    DeleteCleanup noteOutcome() {  // adds it to `said`
        return [this](bool wasDeleted) { run.notices.said.push_back(wasDeleted ? "deleted" : "kept"); };
    }

    const Uuid archer = db().currentUserUUID;
};
