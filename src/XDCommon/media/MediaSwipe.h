#pragma once

// The direction of a swipe over a picture or a video. Right and down lead back to the one before.
enum class MediaSwipe { Left, Right, Up, Down };
