#pragma once

#include "model/scoring/Totals.h"
#include "model/scoring/shots/XLogicShot.h"

class XLogicAnimal;
class XLogicFace;
class XLogicMedia;
class XLogicQuiver;
class XLogicRoundEnd;
class XLogicSet;

ENUMERATION(TimerState, "", NA, INITIALIZED, RUNNING, PAUSED, FINISHED, CANCELED);  // NA: it has no timer

struct MatchMetrics {
    bool operator==(const MatchMetrics&) const = default;

    std::optional<int> opponentScore{};
    std::optional<bool> isCloser{};  // the archer's arrow, in a level shoot-off
};

namespace model {

enum class ShotOrder { BySlot, ByScore };
enum class EndChoice { Nothing, Target, Station, Animal };

}  // namespace model

// The arrows that are shot before walking to the target, or one station of a course.
class XLogicEnd final : public ScoredRecord {
public:
    static constexpr int unnumbered = 9999;  // a station, until it is shot

    static Ptr<XLogicEnd> fetchEndIfExists(const std::optional<Uuid>&);

    const char* table() const override { return "end"; }
    Ptr<XLogicSet> set() const;

    // Shooting. The first three add the shots that are missing.
    void beginScoring();  // its shots, and the next number for a station; nothing when it is locked
    Ptr<XLogicShot> shoot(std::string_view label);  // enters "X", "9" or "M" for the first that is not shot
    Ptr<XLogicShot> getUnshotShot(int slotNumber);  // of a place in the quiver; nullptr: none is free
    void setIsComplete(bool);                       // a practice end keeps only the arrows that were shot
    void setRoundEnd(Ptr<XLogicRoundEnd>);          // on an unmarked course, before it is shot; or nullptr
    void setMatchMetrics(const MatchMetrics&);
    void setTimerStatus(TimerState);

    // Its shots.
    std::vector<Ptr<XLogicShot>> shots() const { return parts<XLogicShot>(); }  // by slot
    [[nodiscard]] std::vector<Ptr<XLogicShot>> sortArrows(model::ShotOrder) const;
    // Columns count from 1.
    Ptr<XLogicShot> getArrowForDisplayColumn(int column, model::ShotOrder = model::ShotOrder::BySlot) const;
    std::vector<model::ArrowValue> arrowValues() const;
    std::vector<PlottedShot> getShotArrows() const;  // those placed on the face
    bool hasShotWithUUID(const Uuid&) const;
    bool canShowFace() const;
    Ptr<XLogicQuiver> quiver() const;  // of its archer's current setup; or nullptr
    int arrowsInQuiver() const;        // without one, as many as a new quiver has

    Totals fetchScore() const;
    int getShotsPerEnd() const;  // 0: as many as the archer likes
    int fetchMaxEndScore() const;
    int shotsTakenCount() const;
    int shotsTakenViaScoreCard() const;
    int shotCountWithMetrics() const;
    int maxshotInEndShot() const;  // the highest slot with a score, or 0
    bool haveArrowsBeenShot() const;

    // Its place.
    bool isFinalEnd() const;  // with it the end-set is done
    bool isVisible() const;
    bool counts() const;                    // its match was not over before it
    model::EndChoice choiceBefore() const;  // what the archer has to say before its first arrow
    std::optional<int> stationNumber() const;
    Ptr<XLogicFace> getFace() const;                            // nullptr: it has none yet
    Ptr<XLogicDistance> getDistance() const;                    // likewise
    std::optional<std::int64_t> getFirstPlacementTime() const;  // in a historical event: the date of that

    // As a station of a 3D course. Who has made the course says what stands there; from someone else's it is
    // shot as it is.
    bool is3DStation() const;
    bool canSetAnimal() const;
    bool lacksAnimal() const;                                         // and can have one
    void setAnimal(const XLogicAnimal&, const Ptr<XLogicDistance>&);  // nullptr: the distance stays

    bool hasPhoto() const;
    Ptr<XLogicMedia> fetchMedia() const;
    void notifyHasPict();
    void notifyHasNotPict() { notifyHasPict(); }

    std::string getDisplayString() const;
    std::string getDescription() const;
    std::string getPhotoCaption() const;

    Uuid setUUID;
    Ptr<XLogicRoundEnd> roundEnd;  // or nullptr
    int endOfSet = 0;              // its number, from 1
    bool isComplete = false;
    std::optional<Aspect> faceAspect;
    std::optional<MatchMetrics> matchMetrics;
    TimerState timerState = TimerState::NA;
    std::int64_t startTime = 0;
    int deltaSeconds = 0;  // that have run on its timer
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
    std::optional<TimerState> storedTimerState_;  // a word that is not known here must not cost the end
    std::optional<std::string> matchMetricsText_;
    std::pair<int, std::optional<Aspect>> analysed_;  // number and aspect, as the analysis rows have them
};
