#pragma once

#include "XDCommon/texts/oneLine.h"
#include "base/text/validate.h"
#include "model/people/XLogicUser.h"

namespace social {

// The name for a title or a sentence. It is cut, since people can choose names of any length.
inline std::string shownName(const XLogicUser& user) {
    return validate::doTrim(oneLine(user.getDisplayString()), validate::maxLengthName);
}

}  // namespace social
