#pragma once

#include <memory>
#include <string>

#include "base/json.h"

// A file of named values outside the documents. An unreadable file is renamed to end in ".bad".
class Store {
public:
    static Store& open(const std::string& name);  // the same store for the same name

    Json get(const std::string& key) const;  // a copy; null: absent
    void set(const std::string& key, Json);  // null removes
    bool save();                             // to its file, in one step
    bool isSaved() const { return isSaved_; }
    bool isLossTold = false;  // the archer has been told that it cannot be saved

    explicit Store(std::string file);  // empty: only in memory
    ~Store();

private:
    std::string file_;
    std::unique_ptr<Json> values_;
    bool isSaved_ = true;
};

Store& settings();  // the store "settings"
