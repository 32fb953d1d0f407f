#pragma once

#include <functional>
#include <variant>

#include "XDCommon/XD.h"

// Shows one of several states, and steps to the next at each tap. Its origin is its top-left corner.
class XDToggleButton final : public XD {
public:
    using Value = std::variant<bool, std::string>;
    struct State {
        Value value;
        std::string imagePath;
        std::string caption{}, helpText{};  // a tap that leads to this state shows the help

        bool isOn() const { return value == Value(true); }
    };
    struct Options {
        Box box{};
        std::vector<State> states;
        Required<Value> initialValue;
        Required<std::function<void(const State&)>> callback;
        double size = 32;
        bool isLocked = false;
    };
    explicit XDToggleButton(Options);

    void setValue(const Value&);  // without calling back
    const Value& value() const { return options_.states[shown_].value; }

    ui::Size measure() const override { return {options_.size, height_}; }

private:
    void show(std::size_t state);
    void step();

    Options options_;
    std::size_t shown_ = 0;
    ui::NodeRef button_;
    double height_ = 0;
};

ui::NodeRef lockMark(ui::Place);  // on a button that refuses taps
