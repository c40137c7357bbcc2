// The menu's screens without a list.
#include "engine/core/random.h"
#include "engine/ui/utf8.h"
#include "game/online/qv_friends.h"
#include "game/online/qv_player.h"
#include "game/online/qv_session.h"
#include "game/online/tools/qv_async_controller.h"
#include "game/online/tools/qv_async_menu.h"

using namespace QV_Async;
using Facade = QV_AsyncMultiplayer;

void QV_AsyncMenu::DrawMainMenu() {
  if (DebugGui::Button(m_layout.MultiplayerBtRect, "Multiplayer")) Facade::Init();
}

// ---- Login ----

void QV_AsyncMenu::DrawLogin() {
  ShowCreateUserNameLayout();
  Rect place = m_layout.TitleTextRect;
  place.y = m_layout.screenRect.y + 300 * m_layout.hMulFac;
  DebugGui::Heading(place, "or");
  if (DebugGui::Button(m_layout.GooglePlusLoginRect, "Google+")) QV_AsyncController::Instance().TryGPLogin();
}

void QV_AsyncMenu::ShowCreateUserNameLayout() {
  const AsyncMenuLayout& at = m_layout;
  Rect line = at.TitleTextRect;
  line.y = at.TextFieldRect.y - line.height - 50 * at.hMulFac;
  DebugGui::Heading(line, "CREATE USERNAME");
  line.y += 45 * at.hMulFac;
  DebugGui::Heading(line, "(3 to 20 characters in length and unique)");

  QV_AsyncController& controller = QV_AsyncController::Instance();
  controller.ValidateUserName(uName);  // his name is always the one that stands here
  uName = DebugGui::TextField(at.TextFieldRect, uName, [&](std::string_view written) {
    constexpr size_t kMost = 20;
    return ToUtf8(FromUtf8(controller.ValidateUserName(written)).substr(0, kMost));
  });
  if (DebugGui::Button(at.GoBtRect, "GO")) controller.CreateLogin();

  line.y = at.screenRect.y + at.screenRect.height - 40 * at.hMulFac;
  DebugGui::Heading(line, "*This will be your display name and once entered this cannot be changed.");
}

void QV_AsyncMenu::DrawLinks() {
  const QV_Player& player = *Facade::CurrentPlayer;
  const auto beside = [this](Rect place, const std::string& id) {
    place.x += place.width + 10 * m_layout.wMulFac;
    DebugGui::Label(place, id);
  };
  if (DebugGui::Button(m_layout.GooglePlusLoginRect, "Google+")) QV_AsyncController::Instance().TryGPLogin();
  if (player.IsGPLinked()) beside(m_layout.GooglePlusLoginRect, player.login->GP_ID);
  if (player.IsFBLinked()) beside(m_layout.FacebookLoginRect, player.login->FB_ID);
}

// ---- Profile ----

void QV_AsyncMenu::DrawProfile() {
  const QV_Player& player = *Facade::CurrentPlayer;
  const QV_ProfileScores& scores = *player.profileScores;
  const float ratio = scores.played < 1 ? 0 : static_cast<float>(scores.wins) * 100 / static_cast<float>(scores.played);
  DebugGui::Label(
      m_layout.ProfileTextRect,
      fmt::format("UserName := {}\nName := {} {}\nCountry := {}\nPlayed := {}\nWins := {}\nLosses := {}\n"
                  "WinLoss Ratio := {:.2f}%\nActive Wins := {}\nPassive Wins := {}\nActive Losses := {}\n"
                  "Passive Losses := {}",
                  player.userName, player.firstName, player.lastName, player.country, scores.played, scores.wins,
                  scores.losses, ratio, scores.aWins, scores.pWins, scores.aLosses, scores.pLosses));
  DebugGui::Picture(m_layout.ProfilePicRect, player.GetPic());
  ShowSessions();
}

// ---- Fights ----

void QV_AsyncMenu::DrawMatchMaking() {
  if (DebugGui::Button(m_layout.EventsBtRect, "EVENTS")) ShowScreen(eMenuScreens::EventsScreen);
  if (DebugGui::Button(m_layout.RandomBtRect, "RANDOM")) ShowScreen(eMenuScreens::UserSelectionScren);
  if (DebugGui::Button(m_layout.FriendsBtRect, "FRIENDS")) {
    ShowScreen(eMenuScreens::FriendsScreen);
    Facade::CurrentPlayer->friends->UpdateFriendList(Facade::QV_Friend_Status::All);
  }
  ShowSessions();
}

void QV_AsyncMenu::DrawVersus() {
  const auto& opponent = Ref(Facade::Instance())->CurrentOpponent();
  DebugGui::Heading(m_layout.UsersBgRect,
                    opponent ? fmt::format("{}     VS     {}", Facade::CurrentPlayer->userName, opponent->userName)
                             : "Player 1 VS Player 2");
  if (DebugGui::Button(m_layout.NextBtRect, "Fight")) ShowScreen(eMenuScreens::IngameScreen);
}

void QV_AsyncMenu::DrawFight() {
  DebugGui::Heading(m_layout.UsersBgRect, fmt::format("score := {}\n\nResult := {}", score, NameOf(fightResult)));
  if (DebugGui::Button(m_layout.RetryBtRect, "PLAY")) RollResult();
  const Ref facade = Facade::Instance();
  if (DebugGui::Button(m_layout.FriendRequestBtRect, "+") && facade->CurrentOpponent()) {
    facade->SendFriendRequests({facade->CurrentOpponent()}, "");
  }
  if (DebugGui::Button(m_layout.NextBtRect, "Next")) SendResult();
}

void QV_AsyncMenu::RollResult() {
  score = Random::Range(10, 1000);
  fightResult = Random::Range(1, 100) <= 50 ? Facade::QV_Result_Type::Loss : Facade::QV_Result_Type::Win;
}

void QV_AsyncMenu::SendResult() {
  const Ref facade = Facade::Instance();
  const auto fight = facade->CurrentSession();
  if (!fight) return ShowScreen(eMenuScreens::ProfileScreen);
  fight->result = fightResult;
  fight->from->score = score;
  facade->SendSession(fight, "");
}
