#include "equipment/install.h"

#include "app/Navigation.h"
#include "equipment/panel/XDWidgetEquipment.h"

void equipment::install() {
    nav().provide<XDWidgetEquipment>();
}
