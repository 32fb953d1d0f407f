#include "app/phone.h"

#include "base/Machine.h"
#include "platform/screen.h"

std::string gOSType() {
    const DeviceFacts& device = machine().device();
    return device.simulator ? "simulator" : device.kind;
}

bool isHd() {
    return ui::screen().pixelsPerUnit >= 2;
}
