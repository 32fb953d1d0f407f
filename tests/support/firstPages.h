#pragma once

#include "support/InHand.h"

// What a thumb does on the pages of the first set-up, in any language.
namespace firstPages {

inline void fillIn(InHand& hand, const std::string& row, const std::string& text) {  // after what is there
    hand.press(row);
    hand.type(text + '\n');
    hand.settle();
}

void fillPage(InHand&, int page);  // from 0, with all that it needs
void turnTo(InHand&, int page);    // from the first
void passAll(InHand&);             // as Robin, with the left-handed longbow "Yew" and the skinny "Cedars"

}  // namespace firstPages
