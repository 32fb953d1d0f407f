/*
 * Turns one snapshot of the stage into sentences about texts that are hard to read and controls
 * that are hard to reach or understand. Making an Inspection does all the work: it goes through
 * the texts from front to back, holding each against those already read, and then through the
 * controls. `paintsBehind` splits the paintings into those behind a thing and those in front of
 * it. The ones that meet it are drawn again into small images, whose pixels decide what hides it
 * or makes its ground restless.
 */
#include "platform/test/flaws.h"

#include <QPainter>
#include <QRegularExpression>
#include <algorithm>
#include <span>

#include "base/text/UtilsTranslation.h"
#include "base/text/numbers.h"
#include "platform/inside/Hint.h"
#include "platform/inside/measures.h"
#include "platform/test/Sight.h"
#include "platform/test/inside/Survey.h"

namespace test {

namespace {

using ui::Rect, ui::Survey;
using Thing = Survey::Thing;
using Painting = Survey::Painting;
using Lettering = Survey::Lettering;
using Paintings = std::vector<const Painting*>;

// Both limits are tested with half a digit's grace, so that no sentence complains of 85 % or size
// 9: a size of 8.96 passes, 8.94 is told as 8.9.
constexpr double leastSqueeze = .85, leastSize = 9;
constexpr double graze = .5;    // units by which things may meet
constexpr int sharpStep = 40;   // of 255, within one unit: more than a watermark or a gradient makes
constexpr int fewestSteps = 6;  // pixels; fewer are a speck

bool meet(const Rect& a, const Rect& b) {
    const Rect both = ui::common(a, b);
    return both.w > graze && both.h > graze;
}

// What is said

std::string placeOf(const Thing& thing) {
    return " at " + textOf(std::round(thing.seen.x)) + ',' + textOf(std::round(thing.seen.y));
}

std::string quoted(const Lettering& lettering) {
    constexpr int longest = 40;
    const QString text = QString::fromStdString(lettering.text).simplified();
    return '"' + (text.size() > longest ? text.left(longest) + "…" : text).toStdString() + '"';
}

// A node without a name is placed by its nearest named group. The two outermost groups are passed
// over, and the node must have a parent.
std::string called(const ui::Node& node, const std::string& kind) {
    if (!node.name.empty()) return '#' + node.name;
    for (const ui::Node* group = node.parent(); group->parent() && group->parent()->parent();
         group = group->parent())
        if (!group->name.empty()) return kind + " of #" + group->name;
    return kind;
}

std::string called(const Painting& painting) {
    const ui::Node* node = painting.node;
    const char* kind = dynamic_cast<const ui::Text*>(node)      ? "an icon"
                       : dynamic_cast<const ui::Image*>(node)   ? "a picture"
                       : dynamic_cast<const ui::Drawing*>(node) ? "a drawing"
                                                                : "a box or line";
    return called(*node, kind) + placeOf(painting);
}

// What is seen in a part of the screen

QImage painted(std::span<const Painting* const> paintings, const Rect& part, const QColor& ground) {
    // The part shrinks by `graze` on each side, so a neighbour's rim doesn't count. With 2 pixels
    // per unit, a part of 10 by 10 at (20, 30) becomes 18 by 18 pixels at (41, 61).
    const QRectF inner = QRectF(part.x, part.y, part.w, part.h).adjusted(graze, graze, -graze, -graze);
    const QRect pixels =
        QRectF(inner.topLeft() * Survey::pixelsPerUnit, inner.size() * Survey::pixelsPerUnit).toRect();
    // A part no more than 1 unit wide or high leaves nothing to judge: the null image has no edges
    // and counts as not hidden.
    if (pixels.isEmpty()) return {};
    QImage image(pixels.size(), QImage::Format_ARGB32_Premultiplied);
    image.fill(ground);
    QPainter painter(&image);
    for (const Painting* painting : paintings) {
        painter.setOpacity(painting->opacity);
        painter.drawImage(painting->corner - pixels.topLeft(), painting->picture);
    }
    return image;
}

// Paper, a plate, a veil and a watermark have none; a picture, an icon, the rim of a box and a line have.
bool hasEdges(const QImage& image) {
    constexpr int unit = int(Survey::pixelsPerUnit), bytes = 4;
    const int width = image.width() * bytes, height = image.height();
    const qsizetype below = unit * image.bytesPerLine();
    int steps = 0;
    for (int y = 0; y < height; ++y) {
        const uchar* const row = image.constScanLine(y);
        for (int i = 0; i < width; ++i) {
            // `i` counts bytes, so a channel is compared with the same channel one unit to the
            // right and one unit down. At the right and lower borders there is no partner and the
            // step is 0.
            const int across = i + unit * bytes < width ? row[i] - row[i + unit * bytes] : 0;
            const int down = y + unit < height ? row[i] - row[i + below] : 0;
            if (across * across <= sharpStep * sharpStep && down * down <= sharpStep * sharpStep) continue;
            if (++steps == fewestSteps) return true;
            // Setting the two low bits leads to the pixel's last byte, from 5 to 7 for example, so
            // a pixel counts once however many of its channels jump.
            i |= bytes - 1;  // on to the next pixel
        }
    }
    return false;
}

bool hides(const Painting* painting, const Rect& part) {
    constexpr int dense = 200;  // of 255
    const QImage image = painted({&painting, 1}, part, Qt::transparent);
    for (int y = 0; y < image.height(); ++y)
        for (int x = 0; x < image.width(); ++x)
            if (qAlpha(image.pixel(x, y)) < dense) return false;
    return !image.isNull();
}

// Things with a different `apart` are left out, since they overlap on purpose. The pointers lead
// into the caller's list and keep its order from back to front.
Paintings meeting(const Thing& thing, std::span<const Painting> paintings) {
    Paintings found;
    for (const Painting& painting : paintings)
        if (painting.apart == thing.apart && meet(painting.seen, thing.seen)) found.push_back(&painting);
    return found;
}

// The rules

bool isRaw(const std::string& text) {
    static const QRegularExpression sure(R"(%[1-9]|String Not Found|KeyString was nil|\bdb_\w)");
    // An ordinary word can look like a key, so a match such as playButton counts only if the
    // tables know it. Without tables only the sure signs count.
    static const QRegularExpression likeAKey(R"(\b[a-z][a-z0-9]*[A-Z_]\w+)");
    const QString words = QString::fromStdString(text);
    if (sure.match(words).hasMatch()) return true;
    const UtilsTranslation* tables = UtilsTranslation::orNone();
    for (auto found = likeAKey.globalMatch(words); tables && found.hasNext();)
        if (tables->isEnglishKey(found.next().captured().toStdString())) return true;
    return false;
}

// A shadow or a white edge is the same text once more, a hair beside it.
bool isEcho(const Lettering& a, const Lettering& b) {
    return a.text == b.text && std::hypot(a.seen.x - b.seen.x, a.seen.y - b.seen.y) < 3;
}

// The outer box encloses all words of a text, so if the boxes don't meet, no words do. If they
// meet, the words decide, as a short line may leave room for another text beside it.
bool collide(const Lettering& a, const Lettering& b) {
    if (a.apart != b.apart || !meet(a.seen, b.seen)) return false;
    return std::ranges::any_of(a.words, [&](const Rect& word) {
        return std::ranges::any_of(b.words, [&](const Rect& other) { return meet(word, other); });
    });
}

class Inspection {
public:
    Inspection() {
        std::vector<const Lettering*> read;
        // The front copy of a text is met first and kept; its echo is neither inspected nor held
        // against the texts behind it.
        for (auto text = survey_.letterings.rbegin(); text != survey_.letterings.rend(); ++text) {
            if (std::ranges::any_of(read, [&](const Lettering* known) { return isEcho(*known, *text); }))
                continue;
            inspect(*text, read);
            read.push_back(&*text);
        }
        for (const Thing& control : survey_.controls) inspect(control);
    }

    std::vector<std::string> flaws;

private:
    void inspect(const Lettering& text, const std::vector<const Lettering*>& inFront) {
        const auto tell = [&](const std::string& flaw) {
            flaws.push_back(quoted(text) + placeOf(text) + ' ' + flaw);
        };
        if (isRaw(text.text)) tell("shows a raw key or marker");
        if (text.isCut) tell("is cut by the screen or by its window");
        if (text.squeeze < leastSqueeze - .005)
            tell("is squeezed to " + textOf(std::round(100 * text.squeeze)) + " %");
        if (text.size < leastSize - .05) tell("has only size " + textOf(std::round(10 * text.size) / 10));
        // A covered text ends here: nothing is said of its ground or of other texts.
        if (const Painting* cover = coverOf(text)) return tell("lies under " + called(*cover));
        if (const Painting* ground = restlessGroundOf(text)) tell("runs over " + called(*ground));
        for (const Lettering* other : inFront)
            if (collide(text, *other)) tell("overlaps " + quoted(*other));
    }

    void inspect(const Thing& control) {
        if (isNamelessIcon(control))
            flaws.push_back(called(*control.node, "an icon") + placeOf(control) +
                            " tells nobody what it is for: it has no word and no hint");
        if (control.node->name.empty()) return;  // such as the back of a list, which its cards may fill
        if (std::min(control.seen.w, control.seen.h) < 4) return;  // the rest lies under the rim of its list
        const std::string covered = '#' + control.node->name + placeOf(control) + " is wholly covered by ";
        // No obstacle means that a touch still gets through or that no listener was found at all;
        // then only a painting can cover the control. An obstacle counts only if it is a surveyed
        // control with the same `apart`.
        const ui::Node* obstacle = Survey::obstacle(control);
        const auto other = std::ranges::find(survey_.controls, obstacle, &Thing::node);
        if (other != survey_.controls.end() && other->apart == control.apart)
            return flaws.push_back(covered + called(*obstacle, "a control") + placeOf(*other));
        for (const Painting* painting : inFrontOf(control))
            if (hides(painting, control.seen)) return flaws.push_back(covered + called(*painting));
    }

    // Its word may also stand beside it, in the nearest group that holds more than the icon.
    bool isNamelessIcon(const Thing& control) const {
        constexpr double largest = 64;
        if (std::max(control.seen.w, control.seen.h) > largest || ui::Hint::withHint(*control.node))
            return false;
        const auto isPicture = [&](const Painting& painting) {
            return dynamic_cast<const ui::Image*>(painting.node) && isWithin(*painting.node, *control.node);
        };
        const ui::Group* around = control.node->parent();
        while (around->children().size() == 1 && around->parent()) around = around->parent();
        return std::ranges::any_of(survey_.paints, isPicture) && firstWords(*around).empty();
    }

    Paintings inFrontOf(const Thing& thing) const {
        return meeting(thing, std::span(survey_.paints).subspan(thing.paintsBehind));
    }

    // A painting covers a word when it is dense all over it or has edges upon it; an even, faint
    // veil does neither. The transparent ground lets only the painting's own edges count.
    const Painting* coverOf(const Lettering& text) const {
        for (const Painting* painting : inFrontOf(text))
            for (const Rect& word : text.words)
                if (hides(painting, word) || hasEdges(painted({&painting, 1}, word, Qt::transparent)))
                    return painting;
        return nullptr;
    }

    // The picture, icon or line behind a word that makes the word hard to read; nullptr if there is none.
    const Painting* restlessGroundOf(const Lettering& text) const {
        const Paintings all = meeting(text, std::span(survey_.paints).first(text.paintsBehind));
        for (const Rect& word : text.words) {
            // Paintings are taken away from the front until the ground is calm. With paper, a
            // picture and a faint plate, 3 and 2 of them are restless and 1 is calm, so `all[1]`,
            // the picture, is named. An opaque plate is calm at once and nothing is named.
            std::size_t calm = all.size();
            while (calm > 0 && hasEdges(painted(std::span(all).first(calm), word, Qt::white))) --calm;
            if (calm < all.size()) return all[calm];
        }
        return nullptr;
    }

    // Taken once and const, so pointers into its lists hold as long as the Inspection.
    // `Depth::All` is needed, as `Controls` records no paintings or texts.
    const Survey survey_{Survey::Depth::All};
};

}  // namespace

std::vector<std::string> findFlaws() {
    return Inspection().flaws;
}

}  // namespace test
