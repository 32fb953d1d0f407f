#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/Group.h"

namespace app {

// A part of a window or scene whose answers are lost without its OK. Derive a component from it.
class Form {
public:
    virtual std::optional<std::string> unsaved() const = 0;  // the name of what would be lost; none: nothing

protected:
    ~Form() = default;
};

// What to ask before this window or scene closes without its OK; empty: nothing would be lost.
std::string questionBeforeLeaving(const ui::Group& window);

// Goes back, but asks first if anything would be lost.
void leave(ui::Group& window, std::function<void()> goBack);

}  // namespace app
