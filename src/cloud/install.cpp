#include "cloud/install.h"

void cloud::install() {}
