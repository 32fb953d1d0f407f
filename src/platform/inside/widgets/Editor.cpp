/*
 * Edits text on a canvas by driving a QLineEdit or a QTextEdit off the screen. Keys and input
 * methods go through event(), where admitted() filters what is coming before the widget gets it;
 * point() rebuilds pointer events for the widget, and paint() renders it onto the canvas. scale_
 * ties the two worlds together: canvas units are divided by it on the way in, and the widget's
 * pixels are multiplied by it on the way out.
 */
#include "platform/inside/widgets/Editor.h"

#include <QClipboard>
#include <QCoreApplication>
#include <QGuiApplication>
#include <QInputMethodEvent>
#include <QLineEdit>
#include <QMouseEvent>
#include <QPainter>
#include <QResizeEvent>
#include <QScrollBar>
#include <QTextEdit>
#include <algorithm>

#include "platform/inside/keys/TextFocus.h"
#include "platform/inside/painting/TextBlock.h"
#include "platform/inside/painting/brush.h"

namespace ui {

namespace {

constexpr double margin = 4;  // beside the text

// For a keyboard on the screen.
Qt::InputMethodHints hints(Keyboard keyboard) {
    switch (keyboard) {
        case Keyboard::Email:
            return Qt::ImhEmailCharactersOnly;
        case Keyboard::Phone:
            return Qt::ImhDialableCharactersOnly;
        case Keyboard::Decimal:
            return Qt::ImhFormattedNumbersOnly;
        case Keyboard::Default:
        case Keyboard::Masked:  // the echo mode says it
            break;
    }
    return {};
}

QPalette colors() {
    QPalette palette;
    palette.setColor(QPalette::Base, Qt::transparent);
    palette.setColor(QPalette::Window, Qt::transparent);
    palette.setColor(QPalette::Text, Qt::black);
    palette.setColor(QPalette::PlaceholderText, color(*Color("GRAY_DARK")));
    palette.setColor(QPalette::Highlight, QColor(255, 199, 77));
    palette.setColor(QPalette::HighlightedText, Qt::black);
    return palette;
}

}  // namespace

Editor::Editor(const InputOptions& options)
    : admit_(options.admit),
      isTypedAnew_(options.keyboard == Keyboard::Masked || options.keyboard == Keyboard::Decimal),
      proposal_(options.isProposal ? std::optional(options.text) : std::nullopt) {
    const QFont font = fontNamed(options.font);
    // The widget works in the pixel size that the font comes with, and painting scales it to the
    // size asked for. If 14 units are wanted of a font of 28 pixels, scale_ is 0.5, and a field
    // 200 units wide becomes a widget of 400 pixels.
    scale_ = options.fontSize / font.pixelSize();
    const int space = qRound(margin / scale_);
    const QString purpose = QString::fromStdString(options.purpose);
    if (options.lines) {
        // widget_ owns the editor; lines_ and line_ merely point to it. The one that stays null
        // tells the other methods which kind this is.
        lines_ = new QTextEdit;
        widget_.reset(lines_);
        lines_->setAcceptRichText(false);
        lines_->setPlaceholderText(purpose);
        lines_->setFrameShape(QFrame::NoFrame);
        lines_->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
        lines_->setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
        lines_->document()->setDocumentMargin(space);
        lines_->viewport()->setAutoFillBackground(false);
    } else {
        line_ = new QLineEdit;
        widget_.reset(line_);
        line_->setFrame(false);
        line_->setPlaceholderText(purpose);
        line_->setTextMargins(space, 0, space, 0);
        if (options.keyboard == Keyboard::Masked) line_->setEchoMode(QLineEdit::Password);
    }
    // Added to the hints that are there already, as Qt sets some of its own for a password field.
    widget_->setInputMethodHints(widget_->inputMethodHints() | hints(options.keyboard));
    widget_->setFont(font);
    widget_->setPalette(colors());
    widget_->resize(qRound(options.size.w / scale_), qRound(options.size.h / scale_));
    QImage dot(1, 1, QImage::Format_ARGB32_Premultiplied);
    widget_->render(&dot);  // a widget that is never shown learns its size only by being painted
    text(options.text);
}

// Defined here because the header only declares QWidget, and the unique_ptr needs the whole type
// to delete it.
Editor::~Editor() = default;

std::string Editor::text() const {
    return (line_ ? line_->text() : lines_->toPlainText()).toStdString();
}

void Editor::text(const std::string& text) {
    line_ ? line_->setText(QString::fromStdString(text)) : lines_->setPlainText(QString::fromStdString(text));
    toEnd();
}

std::string Editor::shown() const {
    if (text().empty()) return (line_ ? line_->placeholderText() : lines_->placeholderText()).toStdString();
    return line_ ? line_->displayText().toStdString() : text();
}

// Deletes a selection instead of setting an empty text, because setText() and setPlainText() would
// wipe the undo history.
void Editor::clear() {
    if (line_) {
        line_->selectAll();
        return line_->del();
    }
    lines_->selectAll();
    lines_->textCursor().removeSelectedText();
}

// The filter gets what is coming and the text that will remain around it. The selection is left
// out, since the insertion replaces it: with "23" marked in "1234" and a "9" coming, it is asked
// about "9" and "14". Without a filter everything passes.
std::string Editor::admitted(const std::string& coming) const {
    if (!admit_) return coming;
    QString rest = line_ ? line_->text() : lines_->toPlainText();
    if (line_ && line_->hasSelectedText())
        rest.remove(line_->selectionStart(), line_->selectionLength());
    else if (lines_)
        rest.remove(lines_->textCursor().selectionStart(),
                    lines_->textCursor().selectionEnd() - lines_->textCursor().selectionStart());
    return admit_(coming, rest.toStdString());
}

void Editor::insert(const std::string& text) {
    if (text.empty()) return;
    const QString fitting = QString::fromStdString(text);
    line_ ? line_->insert(fitting) : lines_->insertPlainText(fitting);
}

// The click comes first: it drops the old selection and puts the caret where the text shall go.
void Editor::pasteSelected(Point at) {
    point(Pointer::Down, at);
    point(Pointer::Up, at);
    insert(admitted(QGuiApplication::clipboard()->text(QClipboard::Selection).toStdString()));
}

// Text that is not admitted never reaches Qt's editor, so that caret and undo stay.
bool Editor::event(QEvent& event) {
    // Qt's events start out as accepted. Cleared here, the mark tells at the end whether the
    // widget has taken the event.
    event.ignore();
    if (event.type() == QEvent::KeyPress) {
        auto& key = static_cast<QKeyEvent&>(event);
        if (key.matches(QKeySequence::Paste)) {
            insert(admitted(QGuiApplication::clipboard()->text().toStdString()));
            return true;
        }
        // The filter sees a line break for either Return key, whatever text the event carries.
        const bool isReturn = key.key() == Qt::Key_Return || key.key() == Qt::Key_Enter;
        const std::string coming = isReturn ? "\n" : textIn(event);
        // A key whose text passes unchanged, or that has no text, such as an arrow, goes on to the
        // widget below. Otherwise the part that fits is inserted here and the key is used up; if
        // nothing fits, insert() leaves the text and the selection alone.
        if (const std::string fitting = coming.empty() ? "" : admitted(coming); fitting != coming) {
            insert(fitting);
            return true;
        }
    } else if (const std::string coming = textIn(event); !coming.empty()) {
        // Just the committed text is exchanged. The range it replaces and the text still being
        // composed stay as the input method sent them.
        auto& composed = static_cast<QInputMethodEvent&>(event);
        composed.setCommitString(QString::fromStdString(admitted(coming)), composed.replacementStart(),
                                 composed.replacementLength());
    }
    QCoreApplication::sendEvent(widget_.get(), &event);
    return event.isAccepted();
}

void Editor::point(Pointer pointer, Point at) {
    // Indexed by Pointer, so the order must match that enum. Extend is a press too; the Shift key
    // added below makes Qt stretch the selection up to it.
    static constexpr QEvent::Type types[] = {QEvent::MouseButtonPress, QEvent::MouseButtonPress,
                                             QEvent::MouseMove, QEvent::MouseButtonRelease,
                                             QEvent::MouseButtonDblClick};
    if (pointer == Pointer::Down) deselect();  // or Qt drags the selected text out, in a loop of its own
    // Beyond its edges Qt would go on selecting by a timer, at the place of the desktop's pointer.
    const QPointF place(std::clamp(at.x / scale_, 0., widget_->width() - 1.),
                        std::clamp(at.y / scale_, 0., widget_->height() - 1.));
    // Qt tells the button that changed from the buttons that are down: a move changes none but
    // still has the left one held, and a release changes the left one and leaves none.
    QMouseEvent event(types[int(pointer)], place, place,
                      pointer == Pointer::Move ? Qt::NoButton : Qt::LeftButton,
                      pointer == Pointer::Up ? Qt::NoButton : Qt::LeftButton,
                      pointer == Pointer::Extend ? Qt::ShiftModifier : Qt::NoModifier);
    // A QTextEdit takes mouse events through its viewport, not through the widget itself.
    QCoreApplication::sendEvent(lines_ ? lines_->viewport() : widget_.get(), &event);
}

void Editor::deselect() {
    if (line_) return line_->deselect();
    // textCursor() returns a copy, so the change has no effect until it is set again.
    QTextCursor cursor = lines_->textCursor();
    cursor.clearSelection();
    lines_->setTextCursor(cursor);
}

void Editor::toStart() {
    line_ ? line_->home(false) : lines_->moveCursor(QTextCursor::Start);
}
void Editor::toEnd() {
    line_ ? line_->end(false) : lines_->moveCursor(QTextCursor::End);
}
// A hidden text cannot be corrected, and the next number would be appended to the last. But whoever has
// marked a part means that part.
void Editor::selectWhatIsTypedAnew() {
    // Does nothing in a text of several lines. A lone "0" counts as a number to replace, or typing
    // 5 would make "05". Without a proposal the last comparison is false, even for an empty text.
    if (line_ && !line_->hasSelectedText() && (isTypedAnew_ || line_->text() == "0" || text() == proposal_))
        line_->selectAll();
}

bool Editor::scroll(double units) {
    if (!lines_) return false;
    // The bar is switched off for display but still holds the position. Qt keeps its value in
    // range, so an unchanged value means that the end is reached, or that `units` came to less
    // than half a pixel.
    QScrollBar& bar = *lines_->verticalScrollBar();
    const int before = bar.value();
    bar.setValue(before + qRound(units / scale_));
    return bar.value() != before;
}

void Editor::paint(QPainter& painter, bool withCaret) const {
    painter.save();
    painter.scale(scale_, scale_);
    // DrawChildren without the window background, so that what lies beneath the text on the canvas
    // stays visible.
    widget_->render(&painter, {}, {}, QWidget::DrawChildren);
    painter.restore();
    if (!withCaret) return;
    constexpr double width = 1.4;
    const Rect caret = this->caret();  // Qt draws none without the focus of its window
    painter.fillRect(QRectF(caret.x, caret.y, width, caret.h), Qt::black);
}

Rect Editor::caret() const {
    const QRectF caret = widget_->inputMethodQuery(Qt::ImCursorRectangle).toRectF();
    // The middle of Qt's rectangle gives the place; the width is 0 because paint() chooses its
    // own.
    return {caret.center().x() * scale_, caret.y() * scale_, 0, caret.height() * scale_};
}

}  // namespace ui
