#include "data/enumeration.h"

#include "base/Error.h"

void refuseEnum(std::string_view name, std::string_view word) {
    throw Error("enum not in list of available values for " + std::string(name) + ": " + std::string(word));
}
