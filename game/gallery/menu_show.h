#pragma once
#include <string>

/// `./run --screen NAME`, for developers: opens that screen or popup as soon as the menu stands, without what the menu
/// would tell by itself: offers, achievements, first steps. Only a player whom `make_player` has left in a tutorial
/// stays in it.
namespace MenuShow {

/// By the name of the screen (screen_names.h), of the popup (popup_type.h) or of its class, also of the teams and live
/// events. "NAME:2" hands over an index, for those that show one of several things; "TagPrefightScreen:4" shows
/// that fight. "?" lists all and ends.
void Open(const std::string& name);

}  // namespace MenuShow
