/*
 * Measures shots on the scoring screen: a tap on a slot starts a countdown, stopping takes the
 * time, and a star rating completes the record. Only then can the arrow be dragged to the face.
 * The helpers run through this sequence on a simulated clock, and the results are read from the
 * database. The scenarios then disturb it by going back, suspending or restarting, to see what is
 * kept.
 */
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "scoring/ScoringScreen.h"

namespace {

struct ShotMetrics : ScoringScreen {
    Ptr<XLogicRound> round = newRound("FITA 720", {.numberedArrows = true, .useShotMetrics = true});

    ShotMetrics() { open(round); }
    // Taps the stop button when the given time has passed, counted from the call.
    void stop(double afterMs) {
        advance(afterMs - 50);  // the finger needs the rest
        tap("#STOP");
        advance(500);
    }
    void measure(int slot, int stars) {
        tap("#slot" + std::to_string(slot));
        // The countdown takes five seconds, so the 4500 after it are the measured time.
        advance(5000);
        stop(4500);
        press("#STARS" + std::to_string(stars));
    }
    // Of each shot: its time, its stars and its number in the end.
    static std::vector<std::string> measured() {
        // Joins the values of a shot in the order written, such as "4.5 4 1" for 4.5 seconds, four
        // stars and the first shot of the end. Shots follow in the order in which they were
        // measured.
        return db().all<std::string>(R"(
            SELECT group_concat(printf('%g', ifnull(floatMetric, intMetric)), ' ')
            FROM (SELECT *, rowid AS row FROM shotMetric ORDER BY rowid) GROUP BY shotUUID ORDER BY min(row))");
    }
};

TEST_F(ShotMetrics, AreTakenBeforeTheArrowIsPlaced) {
    EXPECT_FALSE(find("#arrow3")) << "it cannot be dragged yet";
    tap("#slot3");
    advance(300);
    for (int second = 5; second > 0; --second) {
        EXPECT_TRUE(shows(std::to_string(second)));
        EXPECT_EQ(sounds().back(), "timeWarning");
        advance(1000);
    }
    EXPECT_EQ(sounds().back(), "timeOver");
    // The 300 waited before the countdown loop have moved on into the shooting time, so 4200 more
    // make 4.5 seconds.
    stop(4200);
    back();
    EXPECT_TRUE(find("#STARS4")) << "only an answer closes it";
    tap("#STARS4");
    // The first answer counts; this second tap must not turn the four stars into one.
    tap("#STARS1");
    settle();
    EXPECT_THAT(measured(), ElementsAre("4.5 4 1"));

    tapAt(middleOf("#arrow3"));
    settle();
    EXPECT_THAT(texts(), testing::IsSupersetOf({"Metrics for Shot selected", "4.5 seconds", "4 of 5"}));
    place(3);
    EXPECT_FALSE(shows("4.5 seconds"));
    EXPECT_EQ(stored(), "1:X");
    // The slot decides which arrow is used: number 3, although it is the first shot of the end.
    EXPECT_EQ(number("arrow.number FROM shot JOIN arrow ON arrow.uuid=arrowUUID"), 3);

    measure(5, 2);
    EXPECT_THAT(measured(), ElementsAre("4.5 4 1", "4.5 2 2"));
    restart();
    open(XLogicRound::fetchRound(round->uuid));
    EXPECT_TRUE(find("#arrow3") && find("#arrow5") && !find("#arrow1"));
    // A double tap discards the measurement of the fifth arrow and leaves that of the third.
    tapAt(middleOf("#arrow5"), 2);
    settle();
    EXPECT_THAT(measured(), ElementsAre("4.5 4 1"));
    EXPECT_FALSE(find("#arrow5")) << "it is to be measured again";
}

TEST_F(ShotMetrics, AreTakenAndRatedByKeysAlone) {
    tap("#slot3");
    // Five seconds of countdown and 4.5 of shooting, then the return key stops the clock.
    advance(9500);
    key("return");
    settle();
    for (const char* way : {"down", "down", "return"}) key(way);
    settle();
    EXPECT_THAT(measured(), ElementsAre("4.5 4 1"));
}

TEST_F(ShotMetrics, OfAShotThatIsBrokenOffLeaveNoTrace) {
    const auto interrupt = [this](const std::string& how) {
        if (how == "back") return back();
        if (how == "cancel") return press("Cancel");
        suspend();
        advance(60'000);
        resume();
        settle();
    };
    for (const char* how : {"back", "cancel", "suspend"})
        for (const bool isStopping : {false, true}) {
            SCOPED_TRACE(std::string(how) + (isStopping ? " while shooting" : " in the countdown"));
            tap("#slot1");
            // 2500 falls within the countdown, 6000 one second into the shooting.
            advance(isStopping ? 6000 : 2500);
            EXPECT_EQ(find("#STOP").has_value(), isStopping);
            interrupt(how);
            EXPECT_THAT(where().popups, IsEmpty());
            EXPECT_THAT(measured(), IsEmpty());
            EXPECT_FALSE(find("#arrow1"));
        }

    tap("#slot1");
    advance(5000);
    stop(1000);
    // Suspending at the rating is different from the cases above: the time is already taken, so
    // the question stays open.
    interrupt("suspend");
    press("#STARS5");
    EXPECT_THAT(measured(), ElementsAre("1 5 1")) << "its time was taken before";

    tap("#slot2");
    advance(5000);
    stop(1000);
    // A restart before the rating drops the time of the second shot, which then has to be measured
    // anew.
    restart();
    open(XLogicRound::fetchRound(round->uuid));
    EXPECT_THAT(measured(), ElementsAre("1 5 1"));
    measure(2, 3);
    place(1);
    place(2);
    measure(3, 3);
    place(3);
    EXPECT_EQ(number("count(*) FROM shot WHERE score IS NOT NULL"), 3) << "no arrow is lost";
}

TEST_F(ShotMetrics, BelongToTheArrowThatWasInTheQuiverThen) {
    measure(2, 4);
    // Puts a shaft into the quiver that no shot refers to, as if the arrow had been exchanged
    // after it was measured.
    db().run(
        "UPDATE quiver SET shaftUUID=(SELECT uuid FROM shaft WHERE uuid NOT IN"
        " (SELECT shaftUUID FROM shot WHERE shaftUUID IS NOT NULL))");
    db().uncacheAll();
    open(XLogicRound::fetchRound(round->uuid));
    place(2);
    EXPECT_EQ(number("count(*) FROM shot WHERE score>0"), 1);
    // No match means that the placed shot kept the shaft from the time of its measurement.
    EXPECT_EQ(number("count(*) FROM shot JOIN quiver USING (shaftUUID)"), 0);
}

TEST_F(ShotMetrics, AreRefusedInACompleteEnd) {
    shoot(*round->endSets().front()->ends().front(), "9 9 9 9 9 9");
    open(round);
    // The full end is complete and the round opens at the next, so the way leads back to it.
    press({"#ARROW_LEFT"});
    tap("#slot9");
    advance(300);
    EXPECT_THAT(where().popups, IsEmpty());
    EXPECT_EQ(sounds().back(), "badMove");
}

}  // namespace
