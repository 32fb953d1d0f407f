/*
 * Clears away leftover backup copies, and so must run before any backup job starts.
 */
#include "sharing/install.h"

#include "sharing/backup/jobs.h"

void sharing::install() {
    backup::removeCopies();
}
