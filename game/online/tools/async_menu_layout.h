#pragma once
#include "engine/render/debug_gui.h"

/// Where everything in the developers' menu of the online services stands. It was drawn for 960 x 640 pixels, and grows
/// and shrinks with the screen.
struct AsyncMenuLayout {
  using Rect = DebugGui::Rect;

  AsyncMenuLayout(float screenWidth, float screenHeight);

  float widthMulFac, heightMulFac;  ///< of the whole screen
  Rect fullScreenRect;
  Rect screenRect;         ///< the part of it that the menu fills
  float wMulFac, hMulFac;  ///< of this part: all that follows grows by them

  Rect BuildVersionRect, TitleTextRect, PleaseWaitRect;
  Rect LogoutBtRect{20, 20, 64, 64};  ///< in pixels of the screen
  Rect BackBtRect, NextBtRect;
  Rect MultiplayerBtRect;

  // The login.
  Rect TextFieldRect, GoBtRect, GooglePlusLoginRect, FacebookLoginRect;

  // The panel with its tabs, and what lies on it.
  Rect BgRect;
  Rect ProfileBtRect, PvpBtRect, LeaderboardsBtRect, LinkAccountsBtRect, NotificationsBtRect, NotificationBadgeRect;
  Rect ProfileTextRect, ProfilePicRect;
  Rect EventsBtRect, RandomBtRect, FriendsBtRect;
  Rect RetryBtRect, FriendRequestBtRect;
  Rect LBNameRect, YouBtRect, YouPicRect;

  // Lists, with the places of their first row.
  Rect FightHistoryBgRect, SessionBgRect, PicRect, RevengeBtRect;
  Rect UsersBgRect, UserBtRect, UserFightBtRect, UserPicRect;

  Rect PopupBoxArea, MessageTitleRect, MessageRect, CloseBtRect;
};
