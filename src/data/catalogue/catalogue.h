#pragma once

// Stores the 189 round types of version 1.0. The faces and distances must be there.
void loadCatalogue();
