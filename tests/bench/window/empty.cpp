#include <QApplication>
#include <QWidget>

// An empty Qt window: the limit for the app's start time and memory.
int main(int count, char** words) {
    QApplication application(count, words);
    QWidget window;
    window.setPalette(Qt::white);
    window.resize(320, 480);
    window.show();
    return application.exec();
}
