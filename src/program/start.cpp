#include "program/start.h"

#include "platform/events.h"
#include "program/FirstScreen.h"

std::shared_ptr<void> startArcher(const StartOptions& options) {
    ui::events().start = [edition = options.edition] {
        ui::scenes().show([edition] { return std::make_shared<FirstScreen>(edition); });
    };
    return {};
}
