#pragma once

// Once in a run, when `XLogicDatabase` exists: makes the folders of pictures and videos, and tells the
// synchronisation what it must know of records that are more than their rows.
void installModel();
