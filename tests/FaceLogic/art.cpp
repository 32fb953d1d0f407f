/*
 * Checks the pictures of faces and animals against the rules that score them. Faces are drawn into
 * an image and read pixel by pixel: along rays from each spot, a change of score needs a visible
 * line, and a line needs a change of score unless it is a known exception. Other tests compare
 * whole small pictures, to show that records have one, that types differ, and which face stands
 * for a round or a set.
 */
#include <gmock/gmock.h>

#include <QImage>
#include <cmath>

#include "FaceLogic/faces.h"
#include "FaceLogic/rules/zoneFaces.h"
#include "FaceLogic/view/XDisplayFace.h"
#include "display/items/faceImages.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/scoring/XLogicSet.h"
#include "model/targets/XLogicAnimal.h"
#include "platform/inside/Stage.h"
#include "support/OnScreen.h"

using namespace faces;

namespace {

struct Art : testing::Test, OnScreen {};

// In pixels of the picture that is taken of the magnified face.
constexpr double step = .5, lineWidth = 1.6, blur = 1.3;

ui::Point along(ui::Point from, double angle, double away) {
    return {from.x + away * std::cos(angle), from.y + away * std::sin(angle)};
}

// Compares the point with a circle of samples around it, at half the reach and at the full reach.
// A line thinner than the reach could slip between the centre and the outer circle alone.
bool changesNear(ui::Point at, double reach, const auto& differs) {
    for (double angle = 0; angle < 6.28; angle += .2)
        for (const double away : {reach / 2, reach})
            if (differs(at, along(at, angle, away))) return true;
    return false;
}

// The assertions leave only this function when they fail, so the caller goes on with the next
// aspect. Picture and geometry belong to the aspect shown at the call and must be taken anew after
// a turn.
void walkRays(const XLogicFace& record, const XDisplayFace& face) {
    const FaceGeometry& geometry = face.geometry();
    const QImage picture = ui::Stage::drawn(*face.zoomFace, 1);
    // Points count from the centre of the face, pixels from the corner of the picture, hence the
    // 450.
    const auto colorAt = [&](ui::Point at) { return picture.pixelColor(int(at.x + 450), int(at.y + 450)); };
    const auto looksDifferent = [&](ui::Point a, ui::Point b) {
        const QColor one = colorAt(a), other = colorAt(b);
        // Small differences, as at smoothed edges, do not count: 20 in red and 20 in blue make 40,
        // which is still the same colour. Green is left out.
        return std::abs(one.red() - other.red()) + std::abs(one.blue() - other.blue()) > 40;
    };
    const auto scoresDifferent = [&](ui::Point a, ui::Point b) {
        // One style that tells the two points apart is enough, so a line used by a single style
        // counts as a border.
        return std::ranges::any_of(record.faceGroup->scoringStyles, [&](const auto& style) {
            return geometry.score(a, {.style = style}).label != geometry.score(b, {.style = style}).label;
        });
    };
    // Dots show no rings. These lines separate no scores: the edge of the paper, a grid, the rings of the
    // expert style on a field face, and a 12 ring that does not count.
    const double ring = geometry.ringUnit(), rim = 450 * geometry.faceScaleFactor();
    // Limits only the search for missing lines; beyond it a change of score may go without one.
    const double lastShown = record.type.starts_with("Dot") ? ring + 1 : rim + 1;
    const auto isOtherLine = [&](ui::Point at, double away) {
        // The remainder is the signed distance to the nearest multiple of the ring. With a ring of
        // 90, a point at 181 gives 1 and is excused, as it is below 2.9; one at 183 gives 3 and is
        // not.
        if (record.type == "NFAA Field" || record.type == "NFAA Hunter")
            return std::abs(std::remainder(away, ring)) < lineWidth + blur;
        // On other faces with several spots, only what lies outside the rim of the spot being
        // walked is excused, such as its neighbours.
        if (record.spotCount > 1) return away > rim + blur;
        // For the two DAIR aspects with a single 12 ring any line is excused, so they are checked
        // only for missing lines.
        return record.type == "Dot, Gridded" || distanceBetween(at, {}) > 446 ||
               face.faceAspect() == Aspect::DAIR_UPPER12 || face.faceAspect() == Aspect::DAIR_LOWER12;
    };

    for (int spot = 1; spot <= record.spotCount; ++spot)
        for (double angle = .1; angle < 6.28; angle += .7)
            for (double away = 10;; away += step) {
                const ui::Point centre = geometry.spotCentre(spot);
                const ui::Point last = along(centre, angle, away - step), at = along(centre, angle, away);
                // This ends the ray, as the loop has no other limit. It also keeps the samples
                // inside the picture: the widest reach is 1.6 + 1.3 + .5 = 3.4, and 446 + 3.4 +
                // 450 is still below 900.
                if (std::max(std::abs(at.x), std::abs(at.y)) > 446) break;
                if (away < lastShown && scoresDifferent(last, at)) {
                    ASSERT_TRUE(changesNear(at, blur, looksDifferent))
                        << "no line at " << at.x << ", " << at.y;
                }
                if (looksDifferent(last, at) && !isOtherLine(at, away)) {
                    // The reach is wider than above because a line has two edges where the colour
                    // changes, while the score changes at one place. The far edge may be a whole
                    // line width away from it.
                    ASSERT_TRUE(changesNear(at, lineWidth + blur + step, scoresDifferent))
                        << "no border at " << at.x << ", " << at.y;
                }
            }
}

TEST_F(Art, LinesAreDrawnWhereTheScoreChanges) {
    for (const std::string_view type : FaceGeometry::types()) {
        SCOPED_TRACE(type);
        const auto record = faceOfType(type);
        const auto face = displayFaceFactory(*record, {XDisplayFace::zoomDiameter});
        face->showZoom(true);
        // A face without aspects has to be walked once as well, hence the minimum of 1. No arrows
        // are placed, so each turn is carried out.
        for (std::size_t turn = 0; turn < std::max<std::size_t>(1, face->geometry().aspects().size());
             ++turn) {
            walkRays(*record, *face);
            face->setNextFaceAspect();
        }
    }
}

TEST_F(Art, ARingThatDoesNotCountIsFaded) {
    const auto face = displayFaceFactory(*faceOfType("DAIR"), {300});
    const auto isGoldAt = [&](int x, int y) {
        // At a third of its size the magnified face is 300 wide with its centre at 150, so 42, -14
        // is read at pixel 192, 136. The colour must match exactly, so a faded gold fails.
        return ui::Stage::drawn(*face->zoomFace, 1. / 3).pixelColor(150 + x, 150 + y) == QColor("#FFD83A");
    };
    face->showZoom(true);
    EXPECT_TRUE(isGoldAt(42, -14));
    face->updateAspect(Aspect::DAIR_LOWER12);
    // With only the lower 12 ring counting, the upper one loses its full gold and the lower one
    // keeps it.
    EXPECT_FALSE(isGoldAt(42, -14));
    EXPECT_TRUE(isGoldAt(-3, 60));
}

TEST_F(Art, EveryFaceGroupAndRoundSetHasAPicture) {
    const auto shows = [](const ui::NodeRef& image) {
        const QImage picture = ui::Stage::drawn(*image, 1);
        // A picture of one flat colour fails, since its middle equals its corner.
        return picture.width() == 40 && picture.pixelColor(20, 20) != picture.pixelColor(0, 0);
    };
    for (const auto& face : XLogicFace::fetchAllFacesSorted())
        EXPECT_TRUE(shows(fetchFaceImage(*face, 40))) << face->type;
    for (const auto& group : XLogicFaceGroup::fetchFaceGroups())
        EXPECT_TRUE(shows(fetchFaceImage(*group, 40))) << group->name;

    XLogicRoundSet course;
    // Without a face of its own and without ends there is nothing to show, and the image has no
    // width. Once an end with a face is added, that face is used.
    EXPECT_EQ(fetchFaceImage(course, 40)->size().w, 0);
    course.roundEnds.push_back(std::make_shared<XLogicRoundEnd>());
    course.roundEnds[0]->faceUUID = faceOfType("3D IBO")->uuid;
    EXPECT_TRUE(shows(fetchFaceImage(course, 40)));
}

// Small enough to compare whole images with ==, which looks at their pixels.
QImage pictureOf(const auto& record) {
    return ui::Stage::drawn(*fetchFaceImage(record, 36), 1);
}

TEST_F(Art, AnimalsHaveAnOutlineAndNoTwoTypesLookAlike) {
    std::vector<QImage> seen;
    for (const ZoneFace& face : zoneFaces()) {
        const QImage picture = pictureOf(*faceOfType(face.type));
        // Both points are in the same column, one at middle height and one near the top, so they
        // are equal if the animal does not reach that far right.
        EXPECT_NE(picture.pixelColor(30, 18), picture.pixelColor(30, 3)) << face.type << " has no haunch";
        // Each picture is compared with those before it, so in the end each pair has been
        // compared.
        EXPECT_EQ(std::ranges::count(seen, picture), 0) << face.type;
        seen.push_back(picture);
    }
}

// The meadow is the same all the way across, so what differs from its left edge is the animal.
TEST_F(Art, TheZonesLieOnTheAnimal) {
    for (const Uuid& id : db().all<Uuid>("SELECT uuid FROM animal")) {
        const auto animal = XLogicAnimal::fetchAnimal(id);
        const std::string path =
            "animals/" + animal->imageName + "/" + std::string(stored(animal->faceAspects[0])) + "/";
        const auto drawn = [&](const std::string& what) {
            const auto image =
                ui::image({.file = {path + what}, .at = {0, 0, ui::TopLeft}, .size = ui::Size{200, 200}});
            // Names the file that is missing, which the counts of pixels below could not tell.
            EXPECT_TRUE(image->loaded()) << path + what;
            return ui::Stage::drawn(*image, 1);
        };
        const QImage picture = drawn("picture"), zones = drawn(animal->face->type);
        int inside = 0, outside = 0;
        for (int y = 0; y < 200; ++y)
            for (int x = 0; x < 200; ++x)
                if (zones.pixelColor(x, y) != zones.pixelColor(0, 0))
                    ++(picture.pixelColor(x, y) == picture.pixelColor(0, y) ? outside : inside);
        // An empty zone picture would have nothing outside the animal and pass the next check, so
        // at least 601 of the 40000 pixels must lie on it.
        EXPECT_GT(inside, 600) << path;
        EXPECT_EQ(outside, 0) << path;
    }
}

// Sources are added from the weakest to the strongest: the face of the course's end, the course's
// own, then the set's own. Each must replace the one before. The set shares the course, so later
// changes to it are seen.
TEST_F(Art, AnEndSetShowsItsOwnFaceElseThatOfItsCourse) {
    XLogicSet set;
    EXPECT_EQ(fetchFaceImage(set, 36)->size().w, 0);

    const auto course = std::make_shared<XLogicRoundSet>();
    course->roundEnds.push_back(std::make_shared<XLogicRoundEnd>());
    course->roundEnds[0]->faceUUID = faceOfType("3D IBO")->uuid;
    set.roundSet = course;
    EXPECT_EQ(pictureOf(set), pictureOf(*faceOfType("3D IBO")));
    course->faceUUID = faceOfType("Worcester")->uuid;
    EXPECT_EQ(pictureOf(set), pictureOf(*faceOfType("Worcester")));
    set.faceUUID = faceOfType("Fita Full")->uuid;
    EXPECT_EQ(pictureOf(set), pictureOf(*faceOfType("Fita Full")));
}

}  // namespace
