#pragma once

class Scope;

// The matches to which friends have asked the current user, in a pop-up.
void showNotifications(Scope& owner);
