#pragma once

#include "XDCommon/texts/oneLine.h"
#include "base/text/validate.h"
#include "model/people/XLogicUser.h"

namespace social {

// As a title or in a sentence. The service passes on what people call themselves, of any length.
inline std::string shownName(const XLogicUser& user) {
    return validate::doTrim(oneLine(user.getDisplayString()), validate::maxLengthName);
}

}  // namespace social
