#pragma once

#include "XDCommon/XD.h"
#include "base/Uuid.h"
#include "display/rows/EntryRow.h"

namespace equipment {

// A page of the first set-up, which can also be shown alone. Parts are added from top to bottom.
class SetupForm : public XDisplayItem {
public:
    virtual bool isValid() { return true; }  // false: a value is missing, and the archer has been told

protected:
    static constexpr double margin = 10, valueLeft = EntryRow::valueLeft;

    explicit SetupForm(double width) : width_(width) {}

    void addTitle(const std::string&);  // leaves room for an arrow on either side
    void addExplanation(const std::string&);
    void explainChoice(const std::string&);  // adds that it cannot be changed later
    void addLabel(const std::string&, double middle);

    Ptr<XDisplayMockTextEntry> addRow(const EntryRow::Options&);
    // The row updates `name`, a member. If the name is taken, the archer is told, but may keep it.
    using NameCheck = std::optional<std::string>(std::string_view, const std::optional<Uuid>&);
    void addNameRow(const std::string& label, std::string& name, NameCheck* isFree);

    static bool require(bool isGiven, const std::string& label);  // tells the archer if it is not

    const double width_;
    double filled_ = 0;  // y of the next part

private:
    Ptr<XDisplayMockTextEntry> nameEntry_;
};

}  // namespace equipment
