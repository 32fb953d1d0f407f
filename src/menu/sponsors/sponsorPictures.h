#pragma once

#include <string>

#include "base/storage/BuildSettings.h"
#include "platform/shapes.h"

namespace menu {

// The names of images, of any size: a plate with the sponsor's name, and the sponsor's logo, or that plate if
// it has none.
std::string nameplateOf(const BuildSettings::Sponsor&);
std::string pictureOf(const BuildSettings::Sponsor&);
void installNameplates();  // from now on the plates are images

// That picture as an object, which opens the sponsor's first page.
ui::NodeRef sponsorSign(const BuildSettings::Sponsor&, ui::Place, ui::Size);

}  // namespace menu
