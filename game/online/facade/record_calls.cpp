// What the online records ask the backend for goes through the facade, once there is one.
#include "game/online/upper_online.h"

namespace {

using Facade = QV_AsyncMultiplayer;

template <auto Operation, class... Args>
void Ask(Args... args) {
  if (Facade* facade = Facade::Instance()) (facade->*Operation)(args...);
}

const bool s_answers = [] {
  using ScoresOfUser = void (Facade::*)(const std::shared_ptr<QV_Async::QV_User>&, const std::string&);
  UpperOnline::UpdateGameData = &Ask<&Facade::UpdateGameData>;
  UpperOnline::UpdateExistingLeagues = &Ask<&Facade::UpdateExistingLeagues>;
  UpperOnline::GetProfileScores = &Ask<static_cast<ScoresOfUser>(&Facade::GetProfileScores)>;
  UpperOnline::GetFriendList = &Ask<&Facade::GetFriendList>;
  UpperOnline::GetPendingGiftRequests = &Ask<&Facade::GetPendingGiftRequests>;
  UpperOnline::PollNotificationsOnce = [] { Ask<&Facade::PollNotificationsOnce>(std::string()); };
  return true;
}();

}  // namespace
