#pragma once

#include <string>
#include <vector>

namespace menu {

// The work of others that the app ships or links.
struct LegalNotice {
    std::string name, holders, licence;
};
std::vector<LegalNotice> legalNotices();

}  // namespace menu
