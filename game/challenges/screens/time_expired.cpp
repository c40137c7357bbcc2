#include "game/challenges/screens/time_expired.h"

#include "game/challenges/ch_category.h"
#include "game/challenges/ch_static_data.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"

bool CheckTimeExpiredOnClickEvent() {
  const ChCategory* zone = ChStaticData::GetSelectedCat();
  if (zone && zone->IsOpen()) return false;
  PopupManager_UGUI::ShowPopupMessage(NotifyPopUp::NOTIFY_OK, "time_zone_expired_text", "time_zone__expired_1_text",
                                      [](Control&) {
                                        ScreenCalls::PlayTap();
                                        PopupManager_UGUI::ClosePopUpMessage();
                                        ScreenCalls::Open(ScreenNames::CHALLENGE_MODE_SELECTION);
                                      });
  return true;
}
