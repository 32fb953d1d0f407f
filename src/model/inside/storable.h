#pragma once

#include <initializer_list>
#include <memory>
#include <string>

#include "base/Error.h"
#include "data/Record.h"
#include "data/migrations/schema.h"

// Reads a record of the service to check it before anything is stored. nullptr: a value does not fit, its
// identifier or a required text is missing, or the row that it would replace is unreadable.
template <class T>
std::unique_ptr<T> storable(const Json& serverRecord, std::initializer_list<const char*> required) {
    auto received = std::make_unique<T>();
    try {
        received->fill(serverRecord);
    } catch (const Error&) {
        return nullptr;
    }
    for (const char* name : required)
        if (!member<std::string>(serverRecord, name)) return nullptr;
    if (received->uuid.isEmpty()) return nullptr;
    if (!fetch<T>(received->uuid) && doesRowExist(received->table(), received->uuid)) return nullptr;
    return received;
}
