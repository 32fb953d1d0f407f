#include "model/builtInName.h"

#include "base/tr.h"

std::string builtInName(const std::optional<std::string>& langKey, const std::string& name) {
    return langKey && hasText(*langKey) ? tr(*langKey) : name;
}
