#pragma once

#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "base/time/SecondTap.h"
#include "display/rows/AddRow.h"

// The content of a pop-up in which one of several things is chosen, or a new one made: a bow, a location.
template <class Data>
class XDWidgetSelectItem final : public XD {
public:
    using Done = std::function<void(std::optional<Data>)>;  // none or nullptr: nothing was made

    struct Options {
        Required<double> maxWidth, maxHeight;
        std::vector<Data> dataObjects{};
        Required<PickerItemConstructor<Data>> pickerItemConstructor;
        PickerItemOptions pickerItemOptions{};
        std::function<void()> onReselect{};  // the selected card was tapped again
        std::optional<Data> currentChoice{};
        // A row to make something new is there only if both are given.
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
        // If the pop-up has closed meanwhile, what was made is stored all the same, and listed the next time.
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
        appendItem<AddRow>({.maxWidth = options.maxWidth - 6,
                            .buttonName = "PLUS",
                            .caption = options.newDataItemTitle,
                            .fontSize = 14,
                            .add = make},
                           {.x = 2, .y = 4});
    }

    static bool isSomething(const std::optional<Data>& made) {
        if constexpr (requires { made->get(); }) return made && made->get();
        return made.has_value();
    }

    Ptr<Picker> picker_;
    SecondTap secondTap_;
};
