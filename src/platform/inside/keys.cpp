#include "platform/inside/keys.h"

#include <QInputMethodEvent>
#include <QKeyEvent>
#include <algorithm>

#include "platform/events.h"
#include "platform/inside/TextFocus.h"
#include "platform/inside/sys/Outside.h"

namespace ui {

namespace {

bool isBackKey(const QKeyEvent& key) {
    return key.key() == Qt::Key_Escape || key.key() == Qt::Key_Back;
}

// Return acts as it goes down and Escape as it comes up, here as elsewhere: so the stroke that brought the
// alert does not answer it, and the one that answers does nothing beneath.
void answerAlert(const QEvent& event, const sys::Outside::Alert& alert) {
    if (event.type() != QEvent::KeyPress && event.type() != QEvent::KeyRelease) return;
    const auto& key = static_cast<const QKeyEvent&>(event);
    if (key.isAutoRepeat()) return;
    const bool isReturn = key.key() == Qt::Key_Return || key.key() == Qt::Key_Enter;
    if (isReturn && event.type() == QEvent::KeyPress) sys::Outside::get().answer(1);
    if (isBackKey(key) && event.type() == QEvent::KeyRelease)
        sys::Outside::get().answer(std::min(alert.refusal, int(alert.buttons.size())));
}

bool isWriting(const QEvent& event) {
    if (event.type() == QEvent::InputMethod)
        return !static_cast<const QInputMethodEvent&>(event).commitString().isEmpty();
    if (event.type() != QEvent::KeyPress) return false;
    const auto& key = static_cast<const QKeyEvent&>(event);
    const bool isCommand = key.modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier);
    return !isCommand && !key.text().isEmpty() && key.text().front().isPrint();
}

}  // namespace

bool deliverKey(QEvent& event) {
    if (const auto* alert = sys::Outside::get().alert()) {
        answerAlert(event, *alert);
        return true;
    }
    TextFocus* text = textFocus();
    if (!text && isWriting(event)) text = firstText();  // nobody has to reach for the mouse first
    if (text && text->event(event)) return true;

    if (event.type() != QEvent::KeyPress && event.type() != QEvent::KeyRelease) return false;
    const auto& key = static_cast<const QKeyEvent&>(event);
    if (!isBackKey(key) || key.isAutoRepeat()) return false;
    const auto handler = events().key;
    return handler && handler("back", event.type() == QEvent::KeyRelease);
}

}  // namespace ui
