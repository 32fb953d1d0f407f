#pragma once

#include "app/Form.h"
#include "data/constants/journalSubtypes.h"
#include "display/dialogs/XDisplayBlockingDialog.h"

class TextEntry;

namespace journal {

// Asks how long the archer has exercised, and how. OK is refused until both are given.
class ExerciseDialog final : public XDisplayBlockingDialog, public app::Form {
public:
    struct Exercise {
        std::optional<LogEntryExerciseType> kind{};
        int minutes = 0;
        std::string comment{};
    };
    struct Options {
        Exercise start{};
        Required<std::size_t> maxLength;  // of the comment, in bytes
        Handler<const Exercise&> callOnOk{};
        Handler<> callOnCancel{};
    };
    explicit ExerciseDialog(const Options&);
    std::optional<std::string> unsaved() const override;

private:
    void addMinutes(XD& content);
    void addKinds(XD& content);
    bool submit(const Handler<const Exercise&>&);

    const Exercise before_;
    Exercise exercise_;
    Ptr<TextEntry> editBox_;
};

}  // namespace journal
