#pragma once

#include <memory>

#include "data/sync/ServerLink.h"

namespace cloud {

std::unique_ptr<data::ServerLink> serverLink();  // by which `data` and `model` reach the cloud service

}  // namespace cloud
