#pragma once

struct Random {
    static int whole(int low, int high);  // both ends included
    static double fraction();             // from 0, always below 1
};
