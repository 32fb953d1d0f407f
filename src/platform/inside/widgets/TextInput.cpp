/*
 * Shows a text that can be edited, and connects an Editor with touches, the wheel and the key and
 * input method events of Qt. At most one input has the keyboard, the one in `focused`;
 * takeKeyboard() first takes it from the former one. What the user changes goes through edit(),
 * which calls `onChange` if the text differs, while text() calls no handler. showText() must
 * follow each change of the editor, since it repaints and restarts the caret. The functions at the
 * end give other code access to the input in use or at a point.
 */
#include <QGuiApplication>
#include <QInputMethod>
#include <QInputMethodQueryEvent>
#include <QKeyEvent>
#include <algorithm>

#include "platform/inside/Finger.h"
#include "platform/inside/Stage.h"
#include "platform/inside/keys/KeyFocus.h"
#include "platform/inside/keys/TextFocus.h"
#include "platform/inside/painting/Painted.h"
#include "platform/inside/widgets/Editor.h"
#include "platform/inside/widgets/parts.h"
#include "platform/widgets.h"

namespace ui {

namespace {

bool isShiftHeld() {
    const KeyFocus* const keys = KeyFocus::orNone();
    return keys && keys->isShiftHeld;
}

// event() does not take these keys, neither pressed nor released.
bool isForWindow(const QKeyEvent& key) {
    constexpr int codes[] = {Qt::Key_Escape, Qt::Key_Back, Qt::Key_Tab, Qt::Key_Backtab};
    return std::ranges::find(codes, key.key()) != std::end(codes);
}

class TextInput final : public Input, public TextFocus {
public:
    explicit TextInput(InputOptions options);
    // Otherwise `focused` would point to an input that no longer exists.
    ~TextInput() override { forget(); }
    void removed() override { forget(); }

    std::string text() const override { return editor_.text(); }
    void text(const std::string&) override;
    void clear() override;
    void focus() override;
    void unfocus();
    void pasteSelected(Point onStage);

    bool event(QEvent&) override;
    bool hasUnsavedText() const override;

    static inline TextInput* focused = nullptr;

private:
    void takeKeyboard();
    void forget();
    bool touched(const Touch&);
    void select(Point);
    bool keyPressed(QKeyEvent&);
    void edit(const std::function<void()>&);
    void answer(QInputMethodQueryEvent&);
    void showText();
    void blink(int times);

    InputOptions options_;
    Editor editor_;
    Group* content_;
    NodeRef ground_;
    bool isCaretOn_ = false;
    std::shared_ptr<Painted> text_;
};

// `editor_` is built from `options_`, which must therefore stay declared before it.
TextInput::TextInput(InputOptions options) : options_(std::move(options)), editor_(options_) {
    const Size size = options_.size;
    const Place corner{0, 0, TopLeft};
    content_ = &parts::addContent(*this, options_.at, size);
    ground_ = content_->add(
        box({.at = corner, .size = size, .corner = 3, .line = parts::plateOutline, .lineWidth = .8}));
    text_ = content_->add(painted({.at = corner,
                                   .size = size,
                                   .paint = [this](QPainter& painter) { editor_.paint(painter, isCaretOn_); },
                                   .texts = [this] { return std::vector{editor_.shown()}; }}));
    onWheel([this](double units) {
        // A wheel that moves nothing, as at the end of the text, is not taken.
        const bool isScrolled = editor_.scroll(units);
        if (isScrolled) showText();
        return isScrolled;
    });
    onTap([this](const Tap& tap) {
        if (tap.count != 2) return false;
        editor_.point(Editor::Pointer::Twice, content_->fromStage({tap.x, tap.y}));  // selects the word
        showText();
        return true;
    });
    parts::control(*this, [this](const Touch& touch) { return touched(touch); });
    onKey([](const Key&) { return false; });
    editor_.toStart();  // a text that is too long shows its beginning
}

void TextInput::text(const std::string& text) {
    // hasUnsavedText() compares with this, so a text set by the owner does not count as unsaved.
    options_.text = text;
    editor_.text(text);
    if (focused != this) editor_.toStart();
    showText();
}

void TextInput::clear() {
    edit([this] { editor_.clear(); });
}

void TextInput::focus() {
    if (focused == this) return;
    // Only here does the caret go to the end. After a touch it stays where the finger put it,
    // which is why takeKeyboard() does not move it.
    editor_.toEnd();
    takeKeyboard();
}

void TextInput::takeKeyboard() {
    if (focused == this) return;
    // Must come before `focused` is set, or it would end this input instead of the former one,
    // whose `onEnded` is called here.
    clearFocus();
    focused = this;
    if (auto* const keys = KeyFocus::orNone()) keys->giveTo(*this);
    editor_.selectWhatIsTypedAnew();
    ground_->line(parts::rule, 2);
    showText();
    if (options_.onBegan) options_.onBegan();
}

void TextInput::unfocus() {
    // Comes first, so that showText() finds the input without the keyboard and hides the caret.
    forget();
    ground_->line(parts::plateOutline, .8);
    editor_.toStart();
    showText();
    if (options_.onEnded) options_.onEnded();
}

// Gives up the keyboard without calling any handler.
void TextInput::forget() {
    // Stops the blinking, and also the scrolling that select() has booked.
    scope_.clear();
    if (focused == this) focused = nullptr;
}

bool TextInput::touched(const Touch& touch) {
    const Point at = content_->fromStage({touch.x, touch.y});
    switch (touch.phase) {
        case Phase::Began:
            takeFocus();
            // Shift extends a selection only in the input that has the keyboard already; otherwise
            // the touch starts a new one.
            editor_.point(focused == this && isShiftHeld() ? Editor::Pointer::Extend : Editor::Pointer::Down,
                          at);
            break;
        case Phase::Moved:
            // Without the keyboard a drag may scroll what is around. With it, a drag always
            // selects.
            if (focused != this && Scroller::offer(*this, touch)) return true;
            select(at);
            return true;
        case Phase::Cancelled:
            editor_.point(Editor::Pointer::Up, at);
            // A cancelled touch does not take the keyboard, so the text shows its beginning again.
            if (focused != this) editor_.toStart();
            break;
        case Phase::Ended:
            editor_.point(Editor::Pointer::Up, at);
            // Only when the finger lifts, because the owner may then move the input out from under it.
            takeKeyboard();
    }
    showText();
    return true;
}

// Past the edge the text scrolls on while the finger stays there.
void TextInput::select(Point to) {
    constexpr double farthest = 20, stepMs = 50;
    editor_.point(Editor::Pointer::Move, to);
    showText();
    // How far the finger is above or below the input. With a height of 100, a finger at 130 gives
    // 30, limited to 20 for each 50 ms; one at -5 gives -5; inside it is 0.
    const double beyond = std::min(to.y, 0.) + std::max(to.y - options_.size.h, 0.);
    // Booked after showText(), which clears all timers. So the next move or the end of the touch
    // stops it, and so does reaching the end of the text.
    if (beyond != 0 && editor_.scroll(std::clamp(beyond, -farthest, farthest)))
        scope_.after(stepMs, [this, to] { select(to); });
}

void TextInput::pasteSelected(Point onStage) {
    takeKeyboard();
    edit([&] { editor_.pasteSelected(content_->fromStage(onStage)); });
}

// With `onChange` the owner keeps each change.
bool TextInput::hasUnsavedText() const {
    // An input of a single line never counts, nor does one that was emptied.
    const std::string text = editor_.text();
    return options_.lines && !options_.onChange && !text.empty() && text != options_.text;
}

bool TextInput::event(QEvent& event) {
    switch (event.type()) {
        case QEvent::KeyPress:
            return keyPressed(static_cast<QKeyEvent&>(event));
        case QEvent::KeyRelease:
            return !isForWindow(static_cast<QKeyEvent&>(event));
        case QEvent::InputMethod:
            edit([&] { editor_.event(event); });
            return true;
        case QEvent::InputMethodQuery:
            answer(static_cast<QInputMethodQueryEvent&>(event));
            return true;
        default:
            return false;
    }
}

bool TextInput::keyPressed(QKeyEvent& key) {
    const bool isReturn = key.key() == Qt::Key_Return || key.key() == Qt::Key_Enter;
    if (isForWindow(key)) return false;
    // A handler for Return goes before a new line. Without one, Return breaks the line where
    // `lines` is set and is otherwise not taken.
    if (isReturn && options_.onReturn) return options_.onReturn(), true;
    if (isReturn && !options_.lines) return false;
    bool isTaken = false;
    edit([&] { isTaken = editor_.event(key); });
    return isTaken;
}

void TextInput::edit(const std::function<void()>& change) {
    // The texts are compared because many events only move the caret or the selection; these
    // repaint but do not call `onChange`.
    const std::string before = editor_.text();
    change();
    showText();
    const std::string now = editor_.text();
    if (now != before && options_.onChange) options_.onChange(now);
}

void TextInput::answer(QInputMethodQueryEvent& event) {
    const Area& area = Stage::get().area();
    // From the input's own units to pixels of the window: with a left edge of -10 and 2 pixels per
    // unit, 30 on the stage becomes 80.
    const auto pixels = [&](Point own) {
        const Point at = content_->toStage(own);
        return QPointF((at.x - area.left) * area.pixelsPerUnit, (at.y - area.top) * area.pixelsPerUnit);
    };
    // The editor answers first, and the places below then replace its own, which know nothing of
    // where the input is on the stage.
    editor_.event(event);
    const Rect caret = editor_.caret();
    const QRectF place(pixels({caret.x, caret.y}), pixels({caret.x, caret.y + caret.h}));
    for (const auto query : {Qt::ImCursorRectangle, Qt::ImAnchorRectangle})
        if (event.queries() & query) event.setValue(query, place);
}

void TextInput::showText() {
    isCaretOn_ = focused == this;
    text_->changed();
    // Without this, each key would add another chain of blinks to the running one.
    scope_.clear();
    // Twenty changes of half a second each last ten seconds. The number is even, so the caret ends
    // visible.
    if (isCaretOn_) blink(20);
}

// Shows or hides the caret so many times, and then leaves it as it is: an idle screen is not painted.
void TextInput::blink(int times) {
    constexpr double halfMs = 500;
    if (times == 0) return;
    scope_.after(halfMs, [this, times] {
        isCaretOn_ = !isCaretOn_;
        text_->changed();
        blink(times - 1);
    });
}

TextInput* inputAt(Point at) {
    // Only the first that listens there counts; if it is not an input, the result is null.
    const auto there = Finger::get().listening(at);
    return there.empty() ? nullptr : dynamic_cast<TextInput*>(there.front().get());
}

}  // namespace

std::shared_ptr<Input> input(InputOptions options) {
    return std::make_shared<TextInput>(std::move(options));
}

void finishWord() {
    if (TextInput::focused) QGuiApplication::inputMethod()->commit();
}

void clearFocus() {
    // The word being composed must be committed while its input still has the keyboard, or it
    // would not get there.
    finishWord();
    if (TextInput::focused) TextInput::focused->unfocus();
}

TextFocus* textFocus() {
    // An input that is hidden, or whose scene is leaving, waits until it is back.
    return TextInput::focused && Finger::hears(*TextInput::focused) ? TextInput::focused : nullptr;
}

bool canTypeAt(Point at) {
    return inputAt(at);
}

void pasteSelected(Point at) {
    if (TextInput* const input = inputAt(at)) input->pasteSelected(at);
}

// The text that an event would write, empty for all others. Of an input method only what is
// committed counts, not the word still being composed.
std::string textIn(const QEvent& event) {
    if (event.type() == QEvent::InputMethod)
        return static_cast<const QInputMethodEvent&>(event).commitString().toStdString();
    if (event.type() != QEvent::KeyPress) return {};
    const auto& key = static_cast<const QKeyEvent&>(event);
    const bool isCommand = key.modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier);
    // Keys such as Backspace may carry a control character as their text, which is not printable.
    const bool isWriting = !isCommand && !key.text().isEmpty() && key.text().front().isPrint();
    return isWriting ? key.text().toStdString() : "";
}

}  // namespace ui
