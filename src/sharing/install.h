#pragma once

namespace sharing {

void install();  // removes copies that an interrupted backup has left

}
