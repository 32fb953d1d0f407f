/*
 * Turns colour names into a frame; black on white steps in only when the given colours make no
 * box.
 */
#include "display/layouts/XDisplayLayout.h"

Frame BorderBox::frame() const {
    Frame frame{true, {backgroundColor, backgroundAlpha}, {borderColor, borderSize, borderAlpha}};
    if (createBorderBox && !frame.hasBox()) {
        frame.fill.color = "WHITE";
        frame.line.color = "BLACK";
    }
    return frame;
}
