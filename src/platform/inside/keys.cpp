#include "platform/inside/keys.h"

#include <QKeyEvent>

#include "platform/events.h"
#include "platform/inside/TextFocus.h"
#include "platform/inside/sys/Outside.h"

namespace ui {

bool deliverKey(QEvent& event) {
    if (sys::Outside::get().alert()) return true;
    if (TextFocus* text = textFocus(); text && text->event(event)) return true;

    if (event.type() != QEvent::KeyPress && event.type() != QEvent::KeyRelease) return false;
    const auto& key = static_cast<const QKeyEvent&>(event);
    if ((key.key() != Qt::Key_Escape && key.key() != Qt::Key_Back) || key.isAutoRepeat()) return false;
    const auto handler = events().key;
    return handler && handler("back", event.type() == QEvent::KeyRelease);
}

}  // namespace ui
