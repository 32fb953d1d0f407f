#pragma once

#include "data/constants/journalSubtypes.h"
#include "display/dialogs/XDisplayBlockingDialog.h"

class TextEntry;

namespace journal {

// Asks how long the archer has exercised, and how. OK insists on both.
class ExerciseDialog final : public XDisplayBlockingDialog {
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

private:
    void addMinutes(XD& content);
    void addKinds(XD& content);
    bool submit(const Handler<const Exercise&>&);

    Exercise exercise_;
    Ptr<TextEntry> editBox_;
};

}  // namespace journal
