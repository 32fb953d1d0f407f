#pragma once

// Passes the phone's back key, on the desktop Escape, to `Navigation`. The simulator's debug runs get an icon
// for it.
void installBackKey();
