#pragma once

#include "platform/shapes.h"

// Controls, drawn from `shapes.h`. Setting a value from code calls no handler.
namespace ui {

struct ButtonOptions {
    Place at{};
    Size size{32, 32};
    File image{};
    std::function<void(Node&)> onPress{}, onRelease{};
};

struct SwitchOptions {
    Place at{};
    bool radio = false, on = false;
    std::function<void()> onPress{};
};
struct Switch : Group {  // a radio that goes on turns off the others with the same parent
    virtual bool on() const = 0;
    virtual void on(bool) = 0;
    virtual bool isRadio() const = 0;
};

struct StepperOptions {
    Place at{};
    double value = 0, min = -1e9, max = 1e9, repeatMs = 200;
    std::function<void(int step)> onPress{};  // +1, -1, or 0 at a limit
};
struct Stepper : Group {
    virtual double value() const = 0;
    virtual void value(double) = 0;
};

struct SliderOptions {
    Place at{};
    double length = 200, value = 0;  // 0 to 100
    bool vertical = false;           // then 0 is at the bottom
    int steps = 20;                  // from end to end, by keys or a mouse's wheel
    std::function<void(double)> onMove{}, onRelease{};
};
struct Slider : Group {
    virtual double value() const = 0;
    virtual void value(double) = 0;
};

struct ScrollOptions {
    Place at{};
    Size size{};
    Paint background = Rgba{1, 1, 1, 0}, bar = Rgba{0, 0, 0, .5};
    double room = 50;  // below the lowest content
    bool barStays = false;
    std::function<void(double offset)> onScroll{};
};
class ScrollWindow;  // inside
class ScrollView : public Group {
public:
    explicit ScrollView(ScrollOptions);
    ~ScrollView() override;
    Group& content();
    double offset() const;  // counts downwards from 0
    void scrollTo(double offset, double ms = 0);

protected:
    std::shared_ptr<ScrollWindow> window_;
};

struct Row {
    double height;
    Paint fill, pressed, separator;
};
struct TableOptions {
    ScrollOptions view{};
    std::function<void(Group&, int row)> onDraw{};  // each time the row comes into view
    std::function<void(int row)> onTap{};
};
class TableView : public ScrollView {
public:
    explicit TableView(TableOptions);
    ~TableView() override;
    void rows(std::vector<Row>);

private:
    struct Rows;
    std::unique_ptr<Rows> rows_;
};

struct Column {
    std::vector<std::string> labels{};
    int start = 1;
    double width = 0;
    Align align = Align::Centre;
};
struct WheelOptions {
    Place at{};
    std::vector<Column> columns{};
    std::string font{};
    double fontSize = 16, rowHeight = 40;
};
struct Wheel : Group {  // rows count from 1, columns from 0
    virtual int row(int column) const = 0;
    virtual std::string label(int column) const = 0;
    virtual void focus() = 0;  // gives it the keyboard
};

struct Progress : Group {
    virtual void value(double zeroToOne) = 0;
};

enum class Keyboard { Default, Email, Phone, Decimal, Masked };
struct InputOptions {
    Place at{};
    Size size{};
    std::string text{}, font{};
    double fontSize = 14;
    std::string purpose{};  // is read in it while it is empty
    bool lines = false;
    bool isProposal = false;  // what is typed replaces the text, until it has been edited
    Keyboard keyboard = Keyboard::Default;
    std::function<void()> onBegan{}, onEnded{};
    std::function<void()> onReturn{};  // in place of going to the next input, or of a line break
    std::function<void(const std::string&)> onChange{};  // may replace the text
    // Changes or refuses what is typed or pasted. `rest` is the text that stays.
    std::function<std::string(const std::string& coming, const std::string& rest)> admit{};
};
struct Input : Group {
    virtual std::string text() const = 0;
    virtual void text(const std::string&) = 0;
    virtual void clear() = 0;  // the archer can undo it
    virtual void focus() = 0;
};
void clearFocus();                        // the keyboard leaves whichever input has it
void finishWord();                        // an input method's unfinished word joins the text
bool hasUnsavedText(const Node& window);  // in its inputs of several lines

struct PageOptions {
    Place at{};
    Size size{};
    File file{};
    std::function<void(bool ok)> onLoad{};
};
struct VideoOptions {
    Place at{};
    Size size{};
    File file{};
};
struct Video : Group {
    virtual void play() = 0;
    virtual void pause() = 0;
};

NodeRef button(ButtonOptions);
std::shared_ptr<Switch> toggle(SwitchOptions);
std::shared_ptr<Stepper> stepper(StepperOptions);
std::shared_ptr<Slider> slider(SliderOptions);
std::shared_ptr<ScrollView> scrollView(ScrollOptions);
std::shared_ptr<TableView> tableView(TableOptions);
std::shared_ptr<Wheel> wheel(WheelOptions);
std::shared_ptr<Input> input(InputOptions);
NodeRef page(PageOptions);
std::shared_ptr<Video> video(VideoOptions);
std::shared_ptr<Progress> progress(Place, double width);
NodeRef spinner(Place);

}  // namespace ui
