/*
 * Throws the errors of `Present`, whose header therefore needs no `Error.h`.
 */
#include "base/Present.h"

#include "base/Error.h"

void present::absent(const char* where) {
    throw Error(std::string("used outside a run: ") + where);
}
void present::twice(const char* where) {
    throw Error(std::string("one at a time: ") + where);
}
