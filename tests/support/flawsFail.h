#pragma once

// Whether a flaw fails the gallery's test and the journeys. Else it is only printed.
inline constexpr bool flawsFail = false;
