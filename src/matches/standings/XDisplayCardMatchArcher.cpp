/*
 * Puts one archer's standing details into a table row, as wide as the row itself.
 */
#include "matches/standings/XDisplayCardMatchArcher.h"

#include "matches/standings/StandingDetails.h"

XDisplayCardMatchArcher::XDisplayCardMatchArcher(const Options& options)
    : XDisplayCardAbstract({options.width, options.height}) {
    appendItem<matches::StandingDetails>({.standing = options.round, .maxWidth = options.width});
}
