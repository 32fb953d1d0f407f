#include "platform/inside/Listeners.h"

#include "platform/inside/Finger.h"

namespace ui {

namespace {

template <class Event>
int add(std::unique_ptr<Listeners>& listeners, Listeners::Of<Event> Listeners::*kind,
        std::function<bool(Event)> call) {
    static int last = 0;
    if (!listeners) listeners = std::make_unique<Listeners>();
    using Call = const std::function<bool(Event)>;
    (*listeners.*kind).push_back({++last, std::make_shared<Call>(std::move(call))});
    return last;
}

}  // namespace

int Node::onTouch(std::function<bool(const Touch&)> call) {
    return add(listeners_, &Listeners::touch, std::move(call));
}
int Node::onTap(std::function<bool(const Tap&)> call) {
    return add(listeners_, &Listeners::tap, std::move(call));
}
int Node::onWheel(std::function<bool(double)> call) {
    return add(listeners_, &Listeners::wheel, std::move(call));
}

void Node::off(int listener) {
    if (!listeners_) return;
    const auto isMeant = [listener](const auto& one) { return one.id == listener; };
    std::erase_if(listeners_->touch, isMeant);
    std::erase_if(listeners_->tap, isMeant);
    std::erase_if(listeners_->wheel, isMeant);
}

void Node::takeFocus() {
    if (Finger* finger = Finger::orNone()) finger->focus(this);
}
void Node::releaseFocus() {
    if (Finger* finger = Finger::orNone(); finger && finger->focus() == this) finger->focus(nullptr);
}

}  // namespace ui
