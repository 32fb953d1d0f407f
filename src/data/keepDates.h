#pragma once

#include <functional>

// For what the app corrects by itself: `updated_at` stays, since the archer has changed nothing.
void keepDates(const std::function<void()>& correct);
