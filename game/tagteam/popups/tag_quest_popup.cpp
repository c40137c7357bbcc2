#include "game/tagteam/popups/tag_quest_popup.h"

#include "engine/content/content_check.h"
#include "engine/ui/controls/button.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/robots/robots_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/tagteam/roster_quest.h"

static constexpr ePopupType kThis = ePopupType::TAG_QUEST_POPUP;
static const RegisterComponent<TagQuestPopup> s_class;
static const ContentQuestions s_questions([](ContentCheck& check) { check.Wants("text", "quest_popup_text"); });

void TagQuestPopup::Start() {
  PopupMessageScreen::Start();
  for (const char* button : {"roster_delete_btn", "go_btn"}) {
    object->Need<Button>(button).clicked.Add([](Control&) {
      ScreenCalls::Play(SoundEffect::Button_Tap_Positive);
      PopupHost::Hide(kThis);
    });
  }
  HideScreen();
}

void TagQuestPopup::ShowScreen(int, int) {
  const auto quest = RosterQuest::GetQuestChallenge();
  if (!quest) return PopupHost::Hide(kThis);
  object->SetActive(true);
  ChangSpriteTextObject();
  const std::string& robot = quest->robotName;
  robot_img->SetPicture(
      AssetBundles::LoadResource<Picture>("robotscards_ab/robot_bios_cards_medium/" + robot + "_card_0"));
  const APS strength = CRobotsInfo::Instance().GetRobotAPS(robot, eLeague::BRONZE, eUpgradeStage::Base);
  rank->SetText(Globals::RANK_SYMBOL + std::to_string(strength.Rank()));
  robot_name->SetText(Globals::ToUpper(robot));
  pack_description->SetText(
      GetValueText("quest_popup_text", GetValueText(quest->challengeNameKey), Globals::ToUpper(robot)));
}
