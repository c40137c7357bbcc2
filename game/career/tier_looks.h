#pragma once
#include <memory>
#include <string>

class Picture;

// What the menus show of a tier of the career. Tiers count from 0.

std::string TierName(int tier);
/// The face of the boss who ends that tier of the tournament.
std::shared_ptr<Picture> PortraitOfBoss(int tier);
