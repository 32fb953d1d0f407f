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

// Shows the stage, drives the loop and brings in what the hands do. Resized, it offers its height to the
// program, and keeps the shape of the screen until that takes it.
class Window final : public QWidget {
public:
    Window(Platform&, const StartOptions&);
    ~Window() override;

protected:
    bool event(QEvent*) override;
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
    void paintMargins(QPainter&, const QImage&) const;
    void placeCaret(QInputMethodQueryEvent&) const;
    void press(int finger, QPointF);
    void move(int finger, QPointF);
    void release(int finger, QPointF);
    ui::Point onCanvas(QPointF) const;

    Platform& platform_;
    const bool isDebug_;
    QSize opened_;
    QTimer timer_, reshaping_;
    double wakeAt_ = 0;          // by `Clock::ms`, as is the next
    double restsUntil_;          // or until the first frame, so that long work begins behind one
    QPointF corner_;             // of the picture, in the window's points
    std::optional<int> finger_;  // the one that is down
};

}  // namespace platform
