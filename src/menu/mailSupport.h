#pragma once

#include "base/storage/BuildSettings.h"
#include "platform/sys.h"

// Opens a mail to the support address; without a recipient while this build has none.
inline void mailSupport(sys::Mail mail) {
    mail.to = buildSettings().gSupportEmailAddress;
    sys::mail(std::move(mail));
}
