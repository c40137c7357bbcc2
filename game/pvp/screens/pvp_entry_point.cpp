#include "game/pvp/screens/pvp_entry_point.h"

#include "engine/content/content_check.h"
#include "engine/net/http.h"
#include "game/career/mode_ways.h"
#include "game/menu/screen_calls.h"
#include "game/state/utility_tables.h"

namespace {

const RegisterComponent<PvpEntryPoint> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"connection_lost_heading_text", "cancel_text"}) check.Wants("text", text);
});

}  // namespace

void PvpEntryPoint::ShowConnectionLostPopUp() {
  ShowRetryPopUpMessage(
      NotifyPopUp::NOTIFY_RETRY_CANCEL, GetValueText("connection_lost_heading_text"), GetValueText("no_internet_msg"),
      GetValueText("retry_btn_text"), GetValueText("cancel_text"), [](Control&) { RetryPVP(); },
      [](Control&) { CancelPVP(); });
}

void PvpEntryPoint::RetryPVP() {
  ScreenCalls::PlayTap();
  if (!Utility::CheckInternetConnection()) return;
  ClosePopUpMessage();
  ModeWays::Enter(eGameModes::LIVE_EVENTS);
}

void PvpEntryPoint::CancelPVP() {
  ScreenCalls::PlayTap();
  ClosePopUpMessage();
}

void PvpEntryPoint::checkInternetConnection(std::function<void(bool)> onAnswer) {
  Send({.url = Utility::GetVariableValue("CONNECTION_TEST_URL")},
       [onAnswer = std::move(onAnswer)](const HttpResponse& answer) { onAnswer(answer.IsSuccess()); });
}
