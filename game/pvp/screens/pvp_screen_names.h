#pragma once

/// The screens of the leagues, as `PVPUIController` opens them. The inbox and the inventory have the same names as in
/// the menu.
namespace PVPScreenNames {

inline constexpr const char* PVP_LEAGUE_SELECTION_SCREEN = "pvp_league_selection_screen";
inline constexpr const char* PVP_ROBOT_SELECTION_SCREEN = "pvp_robot_selection_screen";
inline constexpr const char* PVP_OPPONENT_SELECTION_SCREEN = "pvp_opponent_selection_screen";
inline constexpr const char* PVP_PREFIGHT_SCREEN = "pvp_prefight_screen";
inline constexpr const char* PVP_RESULT_SCREEN = "pvp_result_screen";

}  // namespace PVPScreenNames
