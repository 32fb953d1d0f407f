#pragma once

double megabytesOfAnEvent();  // of 144 arrows, on the heap
