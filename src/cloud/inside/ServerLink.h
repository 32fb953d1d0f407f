#pragma once

#include <memory>

#include "data/sync/ServerLink.h"

namespace cloud {

std::unique_ptr<data::ServerLink> serverLink();  // what lies beneath this module reaches the service by it

}  // namespace cloud
