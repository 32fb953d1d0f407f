#pragma once

// Prepares this module at the start of a run, after `XLogicDatabase` was made: creates the folders of
// pictures and videos, and gives the synchronisation the `TableRules` of the journal and the media.
void installModel();
