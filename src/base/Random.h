#pragma once

struct Random {
    static int whole(int low, int high);  // both ends included
    static double part();                 // from 0, always below 1
};
