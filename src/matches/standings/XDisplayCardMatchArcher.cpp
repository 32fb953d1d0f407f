#include "matches/standings/XDisplayCardMatchArcher.h"

#include "matches/standings/StandingFace.h"

XDisplayCardMatchArcher::XDisplayCardMatchArcher(const Options& options)
    : XDisplayCardAbstract({options.width, options.height}) {
    appendItem<matches::StandingFace>({.standing = options.round, .maxWidth = options.width});
}
