/*
 * Reads and writes single texts through the row that `fetchKeyValue` gives for a key, and keeps no
 * copy of its own between calls.
 */
#include "data/settings/Key.h"

#include "data/XLogicSyslog.h"
#include "data/settings/XLogicKeyValue.h"

std::optional<std::string> data::keyText(const std::string& key) {
    return XLogicKeyValue::fetchKeyValue(key)->value;
}

void data::setKeyText(const std::string& key, const std::string& text) {
    const auto row = XLogicKeyValue::fetchKeyValue(key);
    row->value = text;
    row->save();
}

void data::tellUnreadableKey(const std::string& key) {
    XLogicSyslog::warnOnce("Unable to read the key " + key);
}
