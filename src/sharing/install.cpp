#include "sharing/install.h"

#include "sharing/backup/errands.h"

void sharing::install() {
    backup::removeCopies();
}
