#pragma once

#include "XDCommon/media/PictureView.h"

class XLogicAnimal;

// Shows a 3D target with its scoring zones, its name and its description.
class XDisplayShowAnimal final : public toolkit::PictureView {
public:
    struct Options {
        Required<Ptr<XLogicAnimal>> animal;
    };
    explicit XDisplayShowAnimal(const Options&);
};
