#pragma once

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "base/time/SecondTap.h"

// The content of a pop-up in which one of several things is chosen, or a new one made: a bow, a location.
template <class Data>
class XDWidgetSelectItem final : public XD {
public:
    using Done = std::function<void(std::optional<Data>)>;  // none, or a null record: nothing was made

    struct Options {
        Required<double> maxWidth, maxHeight;
        std::vector<Data> dataObjects{};
        Required<PickerItemConstructor<Data>> pickerItemConstructor;
        PickerItemOptions pickerItemOptions{};
        std::function<void()> onReselect{};  // the selected card was tapped again
        std::optional<Data> currentChoice{};
        // Both are needed for the row that makes a new one.
        std::string newDataItemTitle{};
        std::function<void(Done)> newDataItemConstructor{};
        std::string noPickerItemsMessage{};
    };
    explicit XDWidgetSelectItem(Options options) {
        const bool offersNew = !options.newDataItemTitle.empty() && options.newDataItemConstructor;
        const double top = offersNew ? 38 : 0;
        XDPicker::Callback reselect;
        if (options.onReselect) reselect = [report = options.onReselect](XDPickerItem&) { report(); };
        picker_ = appendItem<Picker>({.maxWidth = options.maxWidth - 4,
                                      .maxHeight = options.maxHeight - top,
                                      .dataObjects = std::move(options.dataObjects),
                                      .pickerItemConstructor = options.pickerItemConstructor,
                                      .pickerItemOptions = options.pickerItemOptions,
                                      .justify = XDPicker::Justify::Right,
                                      .onItemReselect = reselect,
                                      .noPickerItemsMessage = options.noPickerItemsMessage},
                                     {.x = 2, .y = top});
        if (offersNew) addNewRow(options);
        if (options.currentChoice) picker_->selectItemForDataItem(*options.currentChoice);
    }

    std::optional<Data> getSelectedItem() const { return picker_->selectedDataItem(); }

private:
    using Picker = XDPickerVerticalCardsSimple<Data>;

    void addNewRow(const Options& options) {
        const auto title = appendItem<XDText>({.text = options.newDataItemTitle,
                                               .font = BoldFontName,
                                               .fontSize = 14,
                                               .scalingToWidthX = options.maxWidth - 44});
        title->moveTo(40, 20 - title->measure().h / 2);

        // What is made after the pop-up has closed is stored all the same, and listed the next time.
        const Done done = scope_.guard([this](const std::optional<Data>& made) {
            if (!isSomething(made)) return;
            const Ptr<XDPickerItem> card = picker_->createPickerItem(*made);
            picker_->insertItem(card);
            picker_->selectItem(*card);
        });
        const auto make = [this, construct = options.newDataItemConstructor, done] {
            if (secondTap_.isExpected()) return;
            secondTap_.expect();
            construct(done);
        };
        appendItem(XDButton::getButton("PLUS", make, {.hasLabel = true}), {.x = 2, .y = 4});
    }

    static bool isSomething(const std::optional<Data>& made) {
        if constexpr (requires { made->get(); }) return made && made->get();
        return made.has_value();
    }

    Ptr<Picker> picker_;
    SecondTap secondTap_;
};
