/*
 * Keeps named JSON values in memory and writes them to disk on request. `open` creates a store on
 * first use and keeps it in `Run::Inside`; the constructor loads its file. From then on `get` and
 * `set` touch memory alone, and changes reach the disk through `save`.
 */
#include "base/storage/Store.h"

#include <unistd.h>

#include <cstdio>
#include <nlohmann/json.hpp>

#include "base/inside/RunInside.h"
#include "base/inside/wholeFile.h"
#include "base/log.h"

Store& Store::open(const std::string& name) {
    Run::Inside& run = Run::Inside::get();
    std::unique_ptr<Store>& store = run.stores[name];
    const std::string& folder = run.options.settings;
    if (!store) store = std::make_unique<Store>(folder.empty() ? "" : folder + '/' + name + ".json");
    return *store;
}

Store::Store(std::string file) : file_(std::move(file)), values_(std::make_unique<Json>(Json::object())) {
    if (access(file_.c_str(), F_OK) != 0) return;
    const auto text = readWhole(file_);
    // Parses without exceptions: unreadable text, bad JSON and JSON that is not an object all lead
    // to the rename below, and the store starts empty.
    Json read = Json::parse(text.value_or(""), nullptr, false);
    if (read.is_object()) {
        *values_ = std::move(read);
        return;
    }
    logAlways("The settings in " + file_ + " cannot be read; they are set aside as .bad");
    std::rename(file_.c_str(), (file_ + ".bad").c_str());
}

Store::~Store() = default;

Json Store::get(const std::string& key) const {
    const auto known = values_->find(key);
    return known == values_->end() ? Json() : *known;
}

void Store::set(const std::string& key, Json value) {
    isSaved_ = false;
    if (value.is_null())
        values_->erase(key);
    else
        (*values_)[key] = std::move(value);
}

bool Store::save() {
    // With the `replace` handler invalid UTF-8 in a value becomes U+FFFD; by default `dump` would
    // throw.
    isSaved_ =
        !file_.empty() && replaceWhole(file_, values_->dump(1, ' ', false, Json::error_handler_t::replace));
    return isSaved_;
}

Store& settings() {
    return Store::open("settings");
}
