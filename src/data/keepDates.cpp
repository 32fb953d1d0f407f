/*
 * Runs a callback while the triggers are off and turns them on again afterwards, also when it
 * throws.
 */
#include "data/keepDates.h"

#include "data/inside/switches.h"

void keepDates(const std::function<void()>& correct) {
    const data::KeepingDates keepingDates;
    correct();
}
