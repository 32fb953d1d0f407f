#pragma once

#include "XDCommon/XD.h"
#include "base/Uuid.h"
#include "display/rows/EntryRow.h"

namespace equipment {

// A page of the first set-up, which may also stand alone. It is filled from the top down.
class SetupForm : public XDisplayItem {
public:
    virtual bool isValid() { return true; }  // false: it may not be left forward, and has said why

protected:
    static constexpr double margin = 10, valueLeft = EntryRow::valueLeft;

    explicit SetupForm(double width) : width_(width) {}

    void addTitle(const std::string&);  // leaves room for an arrow on either side
    void addExplanation(const std::string&);
    void explainChoice(const std::string&);  // and that it stays
    void addLabel(const std::string&, double middle);

    Ptr<XDisplayMockTextEntry> addRow(const EntryRow::Options&);
    // `name` is a member, which the row keeps up to date. One that is not free is taken too, with a word.
    using NameCheck = std::optional<std::string>(std::string_view, const std::optional<Uuid>&);
    void addNameRow(const std::string& label, std::string& name, NameCheck* isFree);

    static bool require(bool isGiven, const std::string& label);  // says so if it is not

    const double width_;
    double filled_ = 0;  // where the next part begins

private:
    Ptr<XDisplayMockTextEntry> nameEntry_;
};

}  // namespace equipment
