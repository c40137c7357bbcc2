#pragma once
#include <string>

/// Goes to the place in the game that an item of the news names: "CAREER", "BYOR_PAINT", "IAP_GOLD_PACK". One that
/// there is not does nothing; a mode that is still locked tells what opens it.
void GoToNewsPlace(const std::string& place);
