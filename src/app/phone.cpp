/*
 * Answers from the machine's device and the screen; on a simulator the device's kind is withheld.
 */
#include "app/phone.h"

#include "base/Machine.h"
#include "platform/screen.h"

std::string gOSType() {
    return gIsSimulator() ? "simulator" : machine().device().kind;
}

bool gIsSimulator() {
    return machine().device().simulator;
}

bool isHd() {
    return ui::screen().pixelsPerUnit >= 2;
}
