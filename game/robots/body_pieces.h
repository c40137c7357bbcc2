#pragma once
#include <array>
#include <string_view>

/// The meshes of a robot's body, by the part to which they belong (`eBodyPartType`). Skeletons, stock robots and single
/// parts all call them so.
inline constexpr std::array<std::string_view, 6> kBodyPieces = {
    "Head Neck",
    "UpperSpine MidSpine LowerSpine Pelvis",
    "R_Clavicle R_UpperArm R_Forearm R_Hand",
    "L_Clavicle L_UpperArm L_Forearm L_Hand",
    "R_Thigh R_Calf R_Foot R_Toe",
    "L_Thigh L_Calf L_Foot L_Toe",
};
