/*
 * Draws from the run's one generator, so equal seeds and equal calls repeat the numbers.
 */
#include "base/Random.h"

#include "base/inside/RunInside.h"

int Random::whole(int low, int high) {
    return std::uniform_int_distribution(low, high)(Run::Inside::get().random);
}

double Random::fraction() {
    // The shift leaves 53 bits, which a double holds exactly, so the result stays below 1.
    return double(Run::Inside::get().random() >> 11) * 0x1p-53;
}
