#include "scoring/install.h"

#include "app/Navigation.h"
#include "scoring/XDWidgetEndSetConfig.h"

void scoring::install() {
    nav().provide<XDWidgetEndSetConfig>();
}
