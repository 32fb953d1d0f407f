#include <QGuiApplication>
#include <QInputMethod>
#include <QInputMethodQueryEvent>
#include <QKeyEvent>
#include <algorithm>
#include <iterator>

#include "platform/inside/Finger.h"
#include "platform/inside/Stage.h"
#include "platform/inside/TextFocus.h"
#include "platform/inside/painting/Painted.h"
#include "platform/inside/widgets/Editor.h"
#include "platform/inside/widgets/parts.h"
#include "platform/widgets.h"

namespace ui {

namespace {

class TextInput final : public Input, public TextFocus {
public:
    explicit TextInput(InputOptions options);
    ~TextInput() override {
        forget();
        std::erase(all, this);
    }
    void removed() override { forget(); }

    std::string text() const override { return editor_.text(); }
    void text(const std::string&) override;
    void focus() override;
    void unfocus();

    bool event(QEvent&) override;

    static inline TextInput* focused = nullptr;
    static inline std::vector<TextInput*> all;  // in the order in which they were made

private:
    void takeKeyboard();
    void forget();
    bool touched(const Touch&);
    bool keyPressed(QKeyEvent&);
    void focusNeighbour(int way);
    void edit(QEvent&);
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

TextInput::TextInput(InputOptions options) : options_(std::move(options)), editor_(options_) {
    const Size size = options_.size;
    const Place corner{0, 0, TopLeft};
    content_ = &parts::stand(*this, options_.at, size);
    ground_ = content_->add(
        box({.at = corner, .size = size, .corner = 3, .line = parts::plateOutline, .lineWidth = .8}));
    text_ = content_->add(painted({.at = corner,
                                   .size = size,
                                   .paint = [this](QPainter& painter) { editor_.paint(painter, isCaretOn_); },
                                   .texts = [this] { return std::vector{editor_.shown()}; }}));
    onWheel([this](double units) {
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
    editor_.toStart();  // what does not fit is read from its beginning
    all.push_back(this);
}

void TextInput::text(const std::string& text) {
    editor_.text(text);
    if (focused != this) editor_.toStart();
    showText();
}

void TextInput::focus() {
    if (focused == this) return;
    editor_.toEnd();
    takeKeyboard();
}

void TextInput::takeKeyboard() {
    if (focused == this) return;
    clearFocus();
    focused = this;
    editor_.selectWhatIsTypedAnew();
    ground_->line(parts::rule, 2);
    showText();
    if (options_.onBegan) options_.onBegan();
}

void TextInput::unfocus() {
    forget();
    ground_->line(parts::plateOutline, .8);
    editor_.toStart();
    showText();
    if (options_.onEnded) options_.onEnded();
}

// Gives up the keyboard without calling any handler.
void TextInput::forget() {
    scope_.clear();
    if (focused == this) focused = nullptr;
}

bool TextInput::touched(const Touch& touch) {
    const Point at = content_->fromStage({touch.x, touch.y});
    switch (touch.phase) {
        case Phase::Began:
            takeFocus();
            editor_.point(Editor::Pointer::Down, at);
            break;
        case Phase::Moved:
            if (focused != this && Scroller::offer(*this, touch)) return true;
            editor_.point(Editor::Pointer::Move, at);
            break;
        case Phase::Cancelled:
            editor_.point(Editor::Pointer::Up, at);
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

bool TextInput::event(QEvent& event) {
    switch (event.type()) {
        case QEvent::KeyPress:
            return keyPressed(static_cast<QKeyEvent&>(event));
        case QEvent::KeyRelease:
            return static_cast<QKeyEvent&>(event).key() != Qt::Key_Escape;
        case QEvent::InputMethod:
            edit(event);
            return true;
        case QEvent::InputMethodQuery:
            answer(static_cast<QInputMethodQueryEvent&>(event));
            return true;
        default:
            return false;
    }
}

bool TextInput::keyPressed(QKeyEvent& key) {
    if (key.key() == Qt::Key_Escape) return false;
    if (key.key() == Qt::Key_Tab || key.key() == Qt::Key_Backtab) {
        focusNeighbour(key.key() == Qt::Key_Tab ? 1 : -1);
        return true;
    }
    const bool isReturn = key.key() == Qt::Key_Return || key.key() == Qt::Key_Enter;
    if (isReturn && (options_.onReturn || !options_.lines)) {
        if (options_.onReturn) options_.onReturn();
        return true;
    }
    edit(key);
    return key.isAccepted();
}

// The next or last one of the same window, round and round.
void TextInput::focusNeighbour(int way) {
    std::vector<TextInput*> here;
    std::ranges::copy_if(all, std::back_inserter(here), [this](TextInput* one) {
        return Finger::hears(*one) && Finger::windowAround(*one) == Finger::windowAround(*this);
    });
    const std::size_t place = std::ranges::find(here, this) - here.begin();
    here[(place + here.size() + way) % here.size()]->focus();
}

void TextInput::edit(QEvent& event) {
    const std::string before = editor_.text();
    editor_.event(event);
    showText();
    const std::string now = editor_.text();
    if (now != before && options_.onChange) options_.onChange(now);
}

void TextInput::answer(QInputMethodQueryEvent& event) {
    const Area& area = Stage::get().area();
    const auto pixels = [&](Point own) {
        const Point at = content_->toStage(own);
        return QPointF((at.x - area.left) * area.pixelsPerUnit, (at.y - area.top) * area.pixelsPerUnit);
    };
    editor_.event(event);
    const Rect caret = editor_.caret();
    const QRectF place(pixels({caret.x, caret.y}), pixels({caret.x, caret.y + caret.h}));
    for (const auto query : {Qt::ImCursorRectangle, Qt::ImAnchorRectangle})
        if (event.queries() & query) event.setValue(query, place);
}

void TextInput::showText() {
    isCaretOn_ = focused == this;
    text_->changed();
    scope_.clear();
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

}  // namespace

std::shared_ptr<Input> input(InputOptions options) {
    return std::make_shared<TextInput>(std::move(options));
}

void finishWord() {
    if (TextInput::focused) QGuiApplication::inputMethod()->commit();
}

void clearFocus() {
    finishWord();
    if (TextInput::focused) TextInput::focused->unfocus();
}

TextFocus* textFocus() {
    // One that is hidden, or in a scene that makes way for another, waits until it is back.
    return TextInput::focused && Finger::hears(*TextInput::focused) ? TextInput::focused : nullptr;
}

TextFocus* firstText() {
    const auto first = std::ranges::find_if(TextInput::all, [](TextInput* one) {
        if (!Finger::hears(*one)) return false;
        const Rect place = one->stageBounds();
        const auto there = Finger::get().listening({place.x + place.w / 2, place.y + place.h / 2});
        return !there.empty() && there.front().get() == one;
    });
    if (first == TextInput::all.end()) return nullptr;
    (*first)->focus();
    return *first;
}

}  // namespace ui
