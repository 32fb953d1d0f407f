#pragma once

#include "XDCommon/media/PictureView.h"

class XLogicAnimal;

// A 3D target with its scoring zones, its name and what there is to know about it.
class XDisplayShowAnimal final : public toolkit::PictureView {
public:
    struct Options {
        Required<Ptr<XLogicAnimal>> animal;
    };
    explicit XDisplayShowAnimal(const Options&);
};
