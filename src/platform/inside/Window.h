#pragma once

#include <QTimer>
#include <QWidget>
#include <optional>

#include "platform/geometry.h"

namespace platform {
class Platform;
}

class QInputMethodQueryEvent;
struct StartOptions;

namespace platform {

// Shows the stage, runs the loop and passes on what mouse, fingers and keys do. After a resize it offers the
// new height to the program, and keeps the old shape until the program takes it.
class Window final : public QWidget {
public:
    Window(Platform&, const StartOptions&);
    ~Window() override;

protected:
    bool event(QEvent*) override;
    bool eventFilter(QObject* native, QEvent*) override;
    void paintEvent(QPaintEvent*) override;
    void resizeEvent(QResizeEvent*) override;
    void mousePressEvent(QMouseEvent*) override;
    void mouseMoveEvent(QMouseEvent*) override;
    void mouseReleaseEvent(QMouseEvent*) override;
    void wheelEvent(QWheelEvent*) override;
    void closeEvent(QCloseEvent*) override;
    bool focusNextPrevChild(bool) override { return false; }  // Tab is a key like others

private:
    void beforeSleep();
    void fit();
    void offerHeight();
    void keepSize() const;
    bool key(QEvent&);
    void paintMargins(QPainter&) const;
    void placeCaret(QInputMethodQueryEvent&) const;
    void press(int finger, QPointF);
    void move(int finger, QPointF);
    void release(int finger, QPointF);
    void letGo();  // of a touch whose end this window does not get
    ui::Point onCanvas(QPointF) const;

    Platform& platform_;
    const bool isDebug_;
    QSize opened_;
    QTimer timer_, reshaping_;
    double wakeAt_ = 0;  // by `Clock::ms`, like the next
    double restsUntil_;  // the loop waits until then or until the first frame, which long work would delay
    QPointF corner_;     // of the picture, in the window's points
    std::optional<int> finger_;  // the one that is down
};

}  // namespace platform
