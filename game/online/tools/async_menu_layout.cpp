/*
 * Computes the pixel rectangles of a menu drawn for 960 x 640, once, in the constructor. It first
 * derives the area that the menu fills and its two scales, then places the rectangles through the
 * helper `from`, measured from an edge, the middle or an earlier rectangle. The order of the
 * assignments therefore matters: a rectangle must be set before others are measured from it.
 */
#include "game/online/tools/async_menu_layout.h"

#include <algorithm>

AsyncMenuLayout::AsyncMenuLayout(float screenWidth, float screenHeight) {
  constexpr float kWidth = 960, kHeight = 640;
  widthMulFac = std::clamp(screenWidth / kWidth, 0.5f, 15.0f);
  heightMulFac = std::clamp(screenHeight / kHeight, 0.5f, 15.0f);
  // Half of the surplus pixels become margin, a quarter on each side. A screen 1920 wide gives
  // left = 240, a menu 1440 wide and wMulFac = 1.5; one 480 wide gives no margin and 0.5.
  const float left = std::max(screenWidth - kWidth, 0.0f) / 4, top = std::max(screenHeight - kHeight, 0.0f) / 4;
  fullScreenRect = {0, 0, screenWidth, screenHeight};
  screenRect = {left, top, kWidth * widthMulFac - 2 * left, kHeight * heightMulFac - 2 * top};
  wMulFac = screenRect.width / kWidth;
  hMulFac = screenRect.height / kHeight;

  // A place that is so far from a point, in the units of the drawing.
  const auto from = [this](float x, float y, float right, float down, float width, float height) {
    // The starting point is in pixels and is not scaled again; offsets and sizes are in units of
    // the drawing.
    return Rect{x + right * wMulFac, y + down * hMulFac, width * wMulFac, height * hMulFac};
  };
  const float bottom = top + screenRect.height, right = left + screenRect.width;
  const float middle = left + screenRect.width / 2, centre = top + screenRect.height / 2;

  BuildVersionRect = from(left, top, 0, 1, kWidth, 40);
  TitleTextRect = from(left, top, 0, 25, kWidth, 60);
  PleaseWaitRect = from(middle, centre, -100, -30, 200, 60);
  BackBtRect = from(left, bottom, 20, -50, 165, 45);
  NextBtRect = from(right, bottom, -185, -50, 165, 45);
  MultiplayerBtRect = from(middle, centre, -162.5f, -30, 325, 60);

  TextFieldRect = from(middle, top, -220, 235, 440, 60);
  GoBtRect = from(middle, top, 240, 235, 100, 60);
  GooglePlusLoginRect = from(middle, top, -95, 336, 190, 40);
  FacebookLoginRect = from(middle, top, -95, 390, 190, 40);

  BgRect = from(middle, centre, -460, -180, 920, 450);
  // The step of 181 is a tab of 166 and a gap of 15. The fifth tab ends at 905 of 920, which
  // leaves the same 15 at the right.
  const auto tab = [&](float index) { return from(BgRect.x, BgRect.y, 15 + 181 * index, -38, 166, 40); };
  ProfileBtRect = tab(0);
  PvpBtRect = tab(1);
  LeaderboardsBtRect = tab(2);
  LinkAccountsBtRect = tab(3);
  NotificationsBtRect = tab(4);
  NotificationBadgeRect = from(NotificationsBtRect.x, BgRect.y, 0, -68, 30, 30);
  ProfileTextRect = from(BgRect.x, BgRect.y, 25, 25, 390, 425);
  ProfilePicRect = from(BgRect.x, BgRect.y, 325, 25, 90, 90);
  RetryBtRect = from(middle, bottom, -60, -140, 120, 40);
  FriendRequestBtRect = from(middle, bottom, -135, -140, 50, 40);

  FightHistoryBgRect = from(middle, BgRect.y, -20, 10, 480, 430);
  SessionBgRect = from(middle, BgRect.y, -10, 50, 460, 70);
  // Both sides use the height's scale, so that the picture stays square when the two scales
  // differ.
  const float picture = 70 * hMulFac;  // a square
  PicRect = {middle + 445 * wMulFac - picture, BgRect.y + 50 * hMulFac, picture, picture};
  RevengeBtRect = from(PicRect.x, BgRect.y, -100, 67.5f, 90, 35);
  // Halfway between the screen's left edge and the fight list; the offset of -82.5 then centres
  // the buttons of 165 on it.
  const float beside = FightHistoryBgRect.x / 2;
  EventsBtRect = from(beside, BgRect.y, -82.5f, 130, 165, 50);
  RandomBtRect = from(beside, BgRect.y, -82.5f, 200, 165, 50);
  FriendsBtRect = from(beside, BgRect.y, -82.5f, 270, 165, 50);

  UsersBgRect = from(BgRect.x, BgRect.y, 0, 40, 920, 370);
  UserBtRect = from(BgRect.x, BgRect.y, 130, 40, 660, 80);
  UserFightBtRect = from(UserBtRect.x, UserBtRect.y, 540, 20, 95, 40);
  const float userPicture = 80 * hMulFac;
  UserPicRect = {UserFightBtRect.x - userPicture - 10 * wMulFac, UserBtRect.y, userPicture, userPicture};
  LBNameRect = from(BgRect.x, BgRect.y, 0, 0, kWidth, 40);
  YouBtRect = from(UserBtRect.x, BgRect.y, 0, 330 + 10 * heightMulFac, 660, 60);
  // The inset is scaled like the pictures: (80 - 60) / 2 = 10 centres this one below those of the
  // list.
  YouPicRect = {UserPicRect.x + 10 * hMulFac, YouBtRect.y, 60 * hMulFac, 60 * hMulFac};

  PopupBoxArea = from(middle, centre, -207.5f, -175, 415, 350);
  MessageTitleRect = from(PopupBoxArea.x, PopupBoxArea.y, 0, 0, 415, 50);
  MessageRect = from(PopupBoxArea.x, PopupBoxArea.y, 0, 50, 415, 300);
  CloseBtRect = from(PopupBoxArea.x, PopupBoxArea.y, 157.5f, 295, 100, 35);
}
