#include <QApplication>
#include <QWidget>

// What any program with a Qt window pays: the limit for start and memory.
int main(int count, char** words) {
    QApplication application(count, words);
    QWidget window;
    window.setPalette(Qt::white);
    window.resize(320, 480);
    window.show();
    return application.exec();
}
