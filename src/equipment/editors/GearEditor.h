#pragma once

#include <functional>
#include <optional>
#include <string>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "app/Form.h"
#include "base/Uuid.h"
#include "equipment/editors/Gear.h"

class TextEntry;

namespace equipment {

// The base of the editors of a bow, a quiver and a setup: a column with a field for the name. Nothing is
// stored before `doSubmission` succeeds.
class GearEditor : public XDLayoutVertical, public app::Form {
public:
    std::optional<std::string> unsaved() const override;
    // The saved record; none: refused, and the archer knows why.
    virtual std::optional<Uuid> doSubmission() = 0;

protected:
    GearEditor(Gear::Kind, double maxWidth);

    void appendNameField(const std::string& name);
    virtual bool isChanged() const = 0;  // apart from the name

    static std::nullopt_t refuseName(const std::string& why);
    static std::nullopt_t pleaseSelect(const std::string& what);

    Ptr<TextEntry> textField_;

private:
    Gear::Kind kind_;
    std::string nameBefore_;
};

struct EditorPopup {
    Gear::Kind kind;
    Uuid archerUUID;
    std::optional<Uuid> quiver{};           // the one to edit; none: a new bow, quiver or setup
    std::function<void(const Uuid&)> done;  // called when it is saved and the pop-up has closed
};
void openEditor(Scope& owner, const EditorPopup&);

}  // namespace equipment
