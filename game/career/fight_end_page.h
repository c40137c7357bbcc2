#pragma once
#include <string>

/// A page of advertisement between the result of a fight and the next screen: not for players who have paid for the
/// game, nor right after another one. Names a placement of the advertisements.
void ShowFightEndPage(const std::string& placement);
