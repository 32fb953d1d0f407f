#include "journal/install.h"

void journal::install() {}
