#pragma once

#include <optional>

#include "base/Uuid.h"
#include "base/json.h"

enum class BrowserLevel { Top, Round, EndSet, End };  // `Top`: events and tournaments

// Remembers the card that an archer selected on each level of a browser. Changes are on disk when a call
// returns.
class BrowserState {
public:
    struct Selection {
        Uuid uuid;
        bool isOpen = false;
        bool operator==(const Selection&) const = default;

        static Selection fromJson(const Json&);
        Json toJson() const;  // without an identifier: empty
    };
    explicit BrowserState(const Uuid& archer) : archer_(archer) {}

    std::optional<Selection> at(BrowserLevel) const;
    std::optional<Uuid> latest() const;  // the card selected last on any level

    // Both forget the levels below, unless these belong to the same card and it stays open.
    void select(BrowserLevel, const Selection&);  // it becomes the latest
    void close(BrowserLevel);

private:
    void store(BrowserLevel, const Selection&);

    Uuid archer_;
};
