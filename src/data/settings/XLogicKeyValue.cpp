/*
 * Looks up the row of a key, or makes an unsaved one that carries just the key, so callers get a
 * row either way. The caller saves it.
 */
#include "data/settings/XLogicKeyValue.h"

Ptr<XLogicKeyValue> XLogicKeyValue::fetchKeyValue(const std::string& key) {
    const auto rows = load<XLogicKeyValue>(R"("key"=:key)", {{"key", key}});
    if (!rows.empty()) return rows.front();
    auto row = std::make_shared<XLogicKeyValue>();
    row->key = key;
    return row;
}

void XLogicKeyValue::columns(Columns& column) {
    column("key", key, Once);
    column("value", value);
}

void XLogicKeyValue::loaded() {
    if (value == "nil") value.reset();  // earlier versions stored this for "no value"
}
