#pragma once

#include "model/scoring/ScoredRecord.h"
#include "model/scoring/Totals.h"
#include "model/targets/Aspect.h"

class XLogicAnimal;
class XLogicDistance;
class XLogicFace;
class XLogicMedia;
class XLogicQuiver;
class XLogicRoundEnd;
class XLogicSet;
class XLogicShot;
struct PlottedShot;

ENUMERATION(TimerState, "", NA, INITIALIZED, RUNNING, PAUSED, FINISHED, CANCELED);  // NA: no timer

struct MatchMetrics {
    bool operator==(const MatchMetrics&) const = default;

    std::optional<int> opponentScore{};
    std::optional<bool> isCloser{};  // whether the archer's arrow is closer in a level shoot-off
};

namespace model {

enum class ShotOrder { BySlot, ByScore };
enum class EndChoice { Nothing, Target, Station, Animal };

}  // namespace model

// An end: the arrows that are shot before walking to the target, or at one station of a course.
class XLogicEnd final : public ScoredRecord {
public:
    static constexpr int unnumbered = 9999;  // `endOfSet` of a station until it is shot

    static Ptr<XLogicEnd> fetchEndIfExists(const std::optional<Uuid>&);

    const char* table() const override { return "end"; }
    Ptr<XLogicSet> set() const;

    // Shooting. The first three create missing shots.
    void beginScoring();                            // also numbers a station; does nothing if locked
    Ptr<XLogicShot> shoot(std::string_view label);  // enters "X", "9" or "M" for the next arrow
    Ptr<XLogicShot> getUnshotShot(int slotNumber);  // for a slot of the quiver; nullptr: none is free
    void setIsComplete(bool);                       // true deletes arrows of a practice end that are not shot
    void setRoundEnd(Ptr<XLogicRoundEnd>);          // the target on an unmarked course; throws if it is shot
    void setMatchMetrics(const MatchMetrics&);
    void setTimerStatus(TimerState);

    // Its shots.
    std::vector<Ptr<XLogicShot>> shots() const;  // by slot
    [[nodiscard]] std::vector<Ptr<XLogicShot>> sortArrows(model::ShotOrder) const;
    // Columns count from 1.
    Ptr<XLogicShot> getArrowForDisplayColumn(int column, model::ShotOrder = model::ShotOrder::BySlot) const;
    std::vector<model::ArrowValue> arrowValues() const;
    std::vector<PlottedShot> getShotArrows() const;  // only those placed on the face
    bool hasShotWithUUID(const Uuid&) const;
    bool canShowFace() const;
    Ptr<XLogicQuiver> quiver() const;  // from its archer's current setup; nullptr: none
    int arrowsInQuiver() const;        // without a quiver, as many as a new one has

    Totals fetchScore() const;
    int getShotsPerEnd() const;  // 0: as many as the archer likes
    int fetchMaxEndScore() const;
    int shotsTakenCount() const;
    int shotsTakenViaScoreCard() const;
    int shotCountWithMetrics() const;
    int maxshotInEndShot() const;  // the highest slot with a score; 0: none
    bool haveArrowsBeenShot() const;

    // Its place.
    bool isFinalEnd() const;  // whether the end-set is complete after it
    bool isVisible() const;
    bool counts() const;                    // false: its match was decided before
    model::EndChoice choiceBefore() const;  // what the archer must choose before the first arrow
    std::optional<int> stationNumber() const;
    Ptr<XLogicFace> getFace() const;                            // nullptr: not known yet
    Ptr<XLogicDistance> getDistance() const;                    // nullptr: not known yet
    std::optional<std::int64_t> getFirstPlacementTime() const;  // in a historical event: its date

    // As a station of a 3D course. Only the owner of the course can change the animals.
    bool is3DStation() const;
    bool canSetAnimal() const;
    bool lacksAnimal() const;                                         // and the archer can choose one
    void setAnimal(const XLogicAnimal&, const Ptr<XLogicDistance>&);  // nullptr: keeps the distance

    bool hasPhoto() const;
    Ptr<XLogicMedia> fetchMedia() const;
    void notifyHasPict();
    void notifyHasNotPict() { notifyHasPict(); }

    std::string getDisplayString() const;
    std::string getDescription() const;
    std::string getPhotoCaption() const;

    Uuid setUUID;
    Ptr<XLogicRoundEnd> roundEnd;  // nullptr: as its set says
    int endOfSet = 0;              // its number, from 1
    bool isComplete = false;
    std::optional<Aspect> faceAspect;
    std::optional<MatchMetrics> matchMetrics;
    TimerState timerState = TimerState::NA;
    std::int64_t startTime = 0;
    int deltaSeconds = 0;  // time that has run on its timer
    std::optional<std::int64_t> firstPlacementTime;

protected:
    void columns(Columns&) override;
    void attached() override;
    void writeRow() override;
    void eraseAttachments() override;
    void partWasErased() override;

private:
    friend class XLogicShot;

    void updateScoreMetrics();
    void reorderSequenceMetrics();
    void manifestShots();
    void addShot(int slot, const std::optional<Uuid>& roundArrowUUID = {});
    Ptr<XLogicShot> shotOfArrow(int number) const;

    std::optional<Uuid> roundEndUUID_;
    std::optional<TimerState> storedTimerState_;  // none: a word of a later version
    std::optional<std::string> matchMetricsText_;
    std::pair<int, std::optional<Aspect>> analysed_;  // number and aspect in its rows of `analysis`
};
