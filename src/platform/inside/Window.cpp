/*
 * Puts the stage's picture in a native window and turns what Qt reports into calls to the finger,
 * the key focus and the hint. `fit` finds the scale and the corner of the picture; painting uses
 * them, and `onCanvas` uses them the other way round for whatever points at the picture. The
 * program's loop runs from a timer that is set just before Qt goes to sleep. Mouse and fingers
 * share one slot, so a second touch counts for nothing until the first has ended or been
 * cancelled.
 */
#include "platform/inside/Window.h"

#include <QAbstractEventDispatcher>
#include <QApplication>
#include <QIcon>
#include <QMouseEvent>
#include <QPainter>
#include <QScreen>
#include <QSvgRenderer>
#include <QWindow>
#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <utility>

#include "base/Loop.h"
#include "base/storage/Store.h"
#include "base/storage/files.h"
#include "base/time/Clock.h"
#include "platform/inside/Finger.h"
#include "platform/inside/Hint.h"
#include "platform/inside/Platform.h"
#include "platform/inside/Stage.h"
#include "platform/inside/keys/KeyFocus.h"
#include "platform/inside/keys/TextFocus.h"
#include "platform/inside/sys/Outside.h"

namespace platform {

namespace {

constexpr int mouse = -1;             // fingers count from 0
constexpr double unitsPerNotch = 40;  // of the wheel

// Shares of the desktop's height. The rest is for the window's frame, whose size is unknown before it shows.
constexpr double usualShare = .75, largestShare = .9;
constexpr double leastWidth = 240;  // points; the smallest type can just be read
constexpr char storeName[] = "window", scaleKey[] = "pointsPerUnit", shapeKey[] = "heightPerWidth";
constexpr double usualShape = 1.5, tallestShape = 2.2;  // height for width, as of phones

constexpr int afterFirstFrame = 500, afterLastResize = 300;  // ms
constexpr double patienceForTheFirst = 500;  // ms; a window that opens minimized paints no first frame

double shapeOf(ui::Size window) {
    return window.h / window.w;
}
// A window of 1000 by 1000 has shape 1 and counts as 1.5; one of 400 by 1000 has 2.5 and counts as
// 2.2.
double withinPhones(double shape) {
    return std::clamp(shape, usualShape, tallestShape);
}

// Draws the icon at both sizes from the vector file, so neither is a blurred copy of the other.
QIcon appIcon() {
    const std::string file = "icons/" + QGuiApplication::desktopFileName().toStdString() + ".svg";
    QSvgRenderer drawing(QString::fromStdString(utilsFile::path({file})));
    QIcon icon;
    for (const int side : {32, 128}) {
        QPixmap picture(side, side);
        picture.fill(Qt::transparent);
        QPainter painter(&picture);
        drawing.render(&painter);
        painter.end();
        icon.addPixmap(picture);
    }
    return icon;
}

}  // namespace

Window::Window(Platform& platform, const StartOptions& options)
    : platform_(platform), isDebug_(options.debug), restsUntil_(Clock::ms() + patienceForTheFirst) {
    setWindowTitle(options.edition == "coach" ? "Archer Coach" : "Archer");
    // Qt then clears nothing before a paint, so picture and margins together have to cover the
    // whole window.
    setAttribute(Qt::WA_OpaquePaintEvent);
    setAttribute(Qt::WA_AcceptTouchEvents);  // otherwise Qt sends the finger again as a mouse
    setAttribute(Qt::WA_InputMethodEnabled);
    setFocusPolicy(Qt::StrongFocus);
    setMouseTracking(true);  // for the shape of the pointer

    ui::Stage& stage = ui::Stage::get();
    const ui::Area& area = stage.area();
    Store& last = Store::open(storeName);
    const Json kept = last.get(scaleKey), keptShape = last.get(shapeKey);
    // A kept shape counts only if the options ask for exactly the usual one; any other shape asked
    // for stays as it is.
    if (keptShape.is_number() && shapeOf(options.window) == usualShape)
        stage.shape({area.width, area.width * withinPhones(keptShape)});
    const QSizeF shape(area.width, area.height), desk = screen()->availableSize();
    // Both are points per unit. On a desktop 1080 high, a stage of 320 by 480 units gets .75 *
    // 1080 / 480 = 1.69 as usual and 240 / 320 = .75 as least.
    const double usual = usualShare * desk.height() / shape.height(), least = leastWidth / shape.width();
    // A scale from the options is in pixels per unit, hence the division. It goes before the kept
    // one, which is raised to the least if it is smaller.
    QSizeF size = shape * (options.scale      ? *options.scale / devicePixelRatioF()
                           : kept.is_number() ? std::max(kept.get<double>(), least)
                                              : usual);
    // Shrinks a window that is too large for the desktop without changing its shape; one that fits
    // keeps its size.
    size.scale(size.boundedTo(desk * largestShare), Qt::KeepAspectRatio);
    // The minimum may not exceed the size just found, or a small scale or desktop would be
    // overruled by it.
    setMinimumSize((shape * least).boundedTo(size).toSize());
    resize(size.toSize());
    fit();
    // What the destructor compares with: a size that nobody has changed is not stored.
    opened_ = this->size();
    reshaping_.setSingleShot(true);
    if (shapeOf(options.window) == usualShape) reshaping_.callOnTimeout(this, [this] { offerHeight(); });

    timer_.setSingleShot(true);
    timer_.setTimerType(Qt::PreciseTimer);
    timer_.callOnTimeout(this, [] { loop().run(); });
    auto* dispatcher = QAbstractEventDispatcher::instance();
    connect(dispatcher, &QAbstractEventDispatcher::aboutToBlock, this, &Window::beforeSleep);
    // Holds the dispatcher and not the window; `wakeUp` may be called from any thread. It makes Qt
    // go round once more, and so come to `beforeSleep`.
    loop().wake = [dispatcher] { dispatcher->wakeUp(); };
    loop().paint = [this] { repaint(); };
    // Reading and drawing the icon would delay the first frame. With `this` as context, the call
    // is dropped if the window is gone by then.
    QTimer::singleShot(afterFirstFrame, this, [this] { setWindowIcon(appIcon()); });
}

Window::~Window() {
    if (normalGeometry().size() != opened_) keepSize();
    // `paint` holds this window, so the loop must not keep it any longer.
    loop().wake = {};
    loop().paint = {};
}

// The next window opens as large as the archer has made this one, and a taller one shows more rows.
void Window::keepSize() const {
    // The normal geometry, as a maximized window would otherwise store the size of the desktop.
    // The scale is that of the picture without margins: 1000 by 900 counts as shape 1.5, so the
    // picture is 900 / 1.5 = 600 wide, and with 320 units that makes 1.875.
    const QSizeF size = normalGeometry().size();
    const double shape = withinPhones(size.height() / size.width());
    Store& store = Store::open(storeName);
    store.set(shapeKey, shape);
    store.set(scaleKey, std::min(size.width(), size.height() / shape) / ui::Stage::get().area().width);
    store.save();
}

void Window::resizeEvent(QResizeEvent*) {
    // Each resize starts the wait again, so a window being dragged offers its height once, when it
    // has come to rest.
    reshaping_.start(afterLastResize);
}

void Window::offerHeight() {
    ui::Stage& stage = ui::Stage::get();
    const double shape = withinPhones(double(height()) / width());
    const auto reshaped = ui::events().reshaped;
    // The stage gets the offer even while the platform is not awake; only the program's handler
    // depends on that. A window of 500 by 900 offers a stage 320 units wide 320 * 1.8 = 576 units.
    if (stage.offerHeight(stage.area().width * shape) && platform_.isAwake() && reshaped)
        loop().attempt(reshaped);
}

// Qt calls this whenever it has nothing left to do: after a handler, a reply or the end of a thread.
void Window::beforeSleep() {
    if (platform_.hasEnded()) return QCoreApplication::exit();
    // Until the first frame is painted or its patience is over, even work that is due waits. After
    // that `restsUntil_` is 0 and holds nothing back.
    const double next = std::max(loop().next(), restsUntil_);
    // Infinity means that nothing is planned; the next event brings Qt back here.
    if (std::isinf(next)) return timer_.stop();
    if (timer_.isActive() && next == wakeAt_) return;
    wakeAt_ = next;
    // Rounded up, or the timer could fire just before the work is due: 2.3 ms become 3. Overdue
    // work gets 0, and the upper limit keeps the number within an int.
    timer_.start(int(std::clamp(std::ceil(next - Clock::ms()), 0., 1e9)));
}

void Window::paintEvent(QPaintEvent*) {
    QPainter painter(this);
    loop().attempt([&] {
        // Comes first, as the window's size or pixel ratio may have changed since the last frame,
        // and both the picture and its corner depend on them.
        fit();
        QImage picture = ui::Stage::get().picture();
        paintMargins(painter);
        picture.setDevicePixelRatio(devicePixelRatioF());
        painter.drawImage(corner_, picture);
    });
    restsUntil_ = 0;
}

void Window::paintMargins(QPainter& painter) const {
    const QImage left = ui::Stage::get().leftEdge();
    const QRectF shown(corner_, QSizeF(ui::Stage::get().picture().size()) / devicePixelRatioF());
    // A margin without width or height is not valid and is left out, as are those at the sides
    // when the picture fills the width.
    const auto spread = [&](const QRectF& margin, const QImage& edge) {
        if (margin.isValid()) painter.drawImage(margin, edge);
    };
    spread({0, 0, shown.left(), double(height())}, left);
    spread({shown.right(), 0, width() - shown.right(), double(height())}, left);
    // A single pixel from the end of the edge, stretched to one even colour. These strips span the
    // full width and are painted over the ones at the sides.
    spread({0, 0, double(width()), shown.top()}, left.copy(0, 0, 1, 1));
    spread({0, shown.bottom(), double(width()), height() - shown.bottom()},
           left.copy(0, left.height() - 1, 1, 1));
}

void Window::fit() {
    ui::Stage& stage = ui::Stage::get();
    const ui::Area& area = stage.area();
    const double dense = devicePixelRatioF();
    // The tighter direction decides, so all of the stage is in view. For 400 by 700 points at
    // ratio 2 and 320 by 480 units, that is 1.25 * 2 = 2.5 pixels per unit. The corner is then at
    // 0 and (1400 - 1200) / 2 / 2 = 50 points.
    const double scale = std::min(width() / area.width, height() / area.height) * dense;
    if (scale != area.pixelsPerUnit) stage.pixelsPerUnit(scale);
    const auto margin = [&](double room, double units) {
        return std::floor((room * dense - units * scale) / 2) / dense;  // whole pixels, or the picture blurs
    };
    corner_ = {margin(width(), area.width), margin(height(), area.height)};
}

ui::Point Window::onCanvas(QPointF point) const {
    const ui::Area& area = ui::Stage::get().area();
    // Undoes `fit`: with its corner at (0, 50), ratio 2 and scale 2.5, the point (100, 150) is 80
    // units right of and below the area's corner. A point in the margin gives one outside the
    // area.
    const QPointF units = (point - corner_) * devicePixelRatioF() / area.pixelsPerUnit;
    return {area.left + units.x(), area.top + units.y()};
}

void Window::press(int finger, QPointF at) {
    if (finger_ == finger) letGo();  // its release went elsewhere
    if (finger_ || !platform_.isAwake()) return;
    finger_ = finger;
    loop().attempt([&] { ui::Finger::get().down(onCanvas(at)); });
}
void Window::move(int finger, QPointF at) {
    if (finger_ == finger && platform_.isAwake())
        loop().attempt([&] { ui::Finger::get().move(onCanvas(at)); });
}
void Window::release(int finger, QPointF at) {
    if (finger_ != finger) return;
    // Before `up`, so a `letGo` during that call finds nothing to cancel, and also while the
    // platform is not awake, so the next press is not refused.
    finger_.reset();
    if (platform_.isAwake()) loop().attempt([&] { ui::Finger::get().up(onCanvas(at)); });
}

void Window::letGo() {
    // The slot is emptied before the cancel, so a second call does nothing.
    if (std::exchange(finger_, {})) loop().attempt([] { ui::Finger::get().cancel(); });
}

void Window::mousePressEvent(QMouseEvent* event) {
    ui::KeyFocus::get().isShiftHeld = event->modifiers() & Qt::ShiftModifier;
    ui::Hint::get().dismiss();
    if (event->button() == Qt::LeftButton) press(mouse, event->position());
    if (event->button() == Qt::MiddleButton && platform_.isAwake())
        loop().attempt([&] { ui::pasteSelected(onCanvas(event->position())); });
}
void Window::mouseMoveEvent(QMouseEvent* event) {
    // The button came up where this window did not hear of it, so the touch is cancelled and not
    // ended.
    if (finger_ == mouse && !(event->buttons() & Qt::LeftButton)) letGo();
    if (event->buttons()) return move(mouse, event->position());
    const ui::Point at = onCanvas(event->position());
    setCursor(ui::canTypeAt(at) ? Qt::IBeamCursor : Qt::ArrowCursor);
    if (platform_.isAwake()) ui::Hint::get().mouseAt(at);
}
void Window::mouseReleaseEvent(QMouseEvent* event) {
    if (event->button() == Qt::LeftButton) release(mouse, event->position());
}
void Window::wheelEvent(QWheelEvent* event) {
    // Qt counts 120 for a notch. Turning the wheel away from the user is positive and gives -40
    // units; finer devices send parts, so 60 gives -20.
    const double notches = event->angleDelta().y() / 120.;
    if (notches != 0 && platform_.isAwake())
        loop().attempt(
            [&] { ui::Finger::get().wheel(onCanvas(event->position()), -notches * unitsPerNotch); });
}

bool Window::key(QEvent& event) {
    const bool isPress = event.type() == QEvent::KeyPress;
    // Stands before the question whether the platform is awake, as the same key has to wake it
    // again.
    if (isDebug_ && isPress && static_cast<QKeyEvent&>(event).key() == Qt::Key_F9) {
        platform_.isAwake() ? platform_.suspend() : platform_.resume();
        return true;
    }
    bool isTaken = false;
    if (platform_.isAwake()) loop().attempt([&] { isTaken = ui::KeyFocus::get().deliver(event); });
    return isTaken;
}

// Tells an input method where the caret is, as its list of words opens there. The text answers in pixels of
// the picture.
void Window::placeCaret(QInputMethodQueryEvent& query) const {
    for (const auto kind : {Qt::ImCursorRectangle, Qt::ImAnchorRectangle}) {
        const QRectF caret = query.value(kind).toRectF();
        const double dense = devicePixelRatioF();
        query.setValue(kind, QRectF(corner_ + caret.topLeft() / dense, caret.size() / dense));
    }
}

bool Window::event(QEvent* event) {
    switch (event->type()) {
        case QEvent::TouchBegin:
        case QEvent::TouchUpdate:
        case QEvent::TouchEnd:
            for (const QEventPoint& point : static_cast<QTouchEvent*>(event)->points()) {
                if (point.state() == QEventPoint::Pressed) press(point.id(), point.position());
                if (point.state() == QEventPoint::Updated) move(point.id(), point.position());
                if (point.state() == QEventPoint::Released) release(point.id(), point.position());
            }
            // Qt sends the rest of a touch only to a widget that has accepted its beginning.
            return true;
        case QEvent::TouchCancel:
        case QEvent::WindowBlocked:  // by a dialog, which also gets the end of the touch
            letGo();
            return true;
        case QEvent::Show:
            // The native window exists by now. Showing the window again does no harm, as Qt keeps
            // a filter only once for an object.
            windowHandle()->installEventFilter(this);
            return QWidget::event(event);
        case QEvent::Leave:
            ui::Hint::get().mouseLeft();
            return QWidget::event(event);
        case QEvent::KeyPress:
        case QEvent::KeyRelease:
        case QEvent::InputMethod:
            return key(*event) || QWidget::event(event);
        case QEvent::InputMethodQuery:
            if (!key(*event)) return QWidget::event(event);
            // Only after the text has answered, since it is that answer which is converted.
            placeCaret(static_cast<QInputMethodQueryEvent&>(*event));
            return true;
        default:
            return QWidget::event(event);
    }
}

// Nothing of it is in view: it is minimized, or on another desktop. Only its native part hears of the latter.
bool Window::eventFilter(QObject* native, QEvent* event) {
    if (event->type() == QEvent::Expose && !static_cast<QWindow*>(native)->isExposed()) letGo();
    return QWidget::eventFilter(native, event);
}

void Window::closeEvent(QCloseEvent* event) {
    // Closing the window again while the question shows does close it.
    bool isFree = true;
    // Without a handler, while the platform is not awake or with an alert showing, nobody is asked
    // and the window closes.
    if (const auto mayClose = ui::events().mayClose;
        mayClose && platform_.isAwake() && !sys::Outside::get().alert())
        loop().attempt([&] { isFree = mayClose(); });
    if (!isFree) return event->ignore();
    platform_.end();
    QCoreApplication::exit();
}

}  // namespace platform
