#pragma once

// Stores the 189 round types of version 1.0. Needs the rows of faces and distances.
void loadCatalogue();
