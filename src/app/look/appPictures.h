#pragma once

// The paper, the title and the splash are painted rather than read from files: sharp on every screen, and
// made to its shape.
namespace appPictures {
void install();  // from now on their names are images
}
