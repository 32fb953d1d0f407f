#include "app/routes/equipment.h"
