#pragma once

class Scope;

// Lists in a pop-up the matches to which friends have invited the current user.
void showNotifications(Scope& owner);
