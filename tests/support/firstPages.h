#pragma once

#include "support/Handset.h"

// What a thumb does on the pages of the first set-up, in any language.
namespace firstPages {

// Types behind the text that is there.
inline void fillIn(Handset& hand, const std::string& row, const std::string& text) {
    hand.press(row);
    hand.type(text + '\n');
    hand.settle();
}

void fillPage(Handset&, int page);  // fills in what this page asks for; pages count from 0
void turnTo(Handset&, int page);    // goes from the first page to this one
void passAll(Handset&);             // as Robin, with the left-handed longbow "Yew" and the skinny "Cedars"

}  // namespace firstPages
