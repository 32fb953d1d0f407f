#pragma once

#include <memory>
#include <optional>
#include <string>

#include "platform/widgets.h"

class QEvent;
class QLineEdit;
class QPainter;
class QTextEdit;
class QWidget;

namespace ui {

// A text with its caret and selection. An editor of Qt that is never shown does the work.
class Editor {
public:
    explicit Editor(const InputOptions&);
    ~Editor();

    std::string text() const;
    void text(const std::string&);  // the caret goes to its end
    std::string shown() const;      // dots in place of a secret; the purpose of an empty one

    void clear();               // can be undone
    void pasteSelected(Point);  // what is selected on the desktop

    bool event(QEvent&);  // of a key or an input method; false: not for a text
    enum class Pointer { Down, Extend, Move, Up, Twice };
    void point(Pointer, Point);
    void toStart();  // the caret, with nothing selected
    void toEnd();
    void selectWhatIsTypedAnew();  // all of a secret, a number or a proposal
    bool scroll(double units);     // false: there is no more text in that direction

    void paint(QPainter&, bool withCaret) const;
    Rect caret() const;  // as it was painted last

private:
    void deselect();
    std::string admitted(const std::string& coming) const;
    void insert(const std::string&);  // in place of what is selected

    const std::function<std::string(const std::string&, const std::string&)> admit_;
    const bool isTypedAnew_;
    const std::optional<std::string> proposal_;
    double scale_;  // how many canvas units a pixel of Qt's editor is
    std::unique_ptr<QWidget> widget_;
    QLineEdit* line_ = nullptr;  // one line or several: only one of these two exists
    QTextEdit* lines_ = nullptr;
};

}  // namespace ui
