#include "engine/core/log.h"
#include "engine/render/picture.h"
#include "engine/storage/files.h"
#include "engine/ui/widget_tweens.h"
#include "game/career/career_fight_events.h"
#include "game/career/reward_stats.h"
#include "game/career/screens/career_reward_screen_ugui.h"
#include "game/career/video_reward.h"
#include "game/earlier/player_data_for_ai.h"
#include "game/earlier/report_on_cards.h"
#include "game/menu/base_screen.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/menu/social_login.h"
#include "game/sound/sound_effect.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/utility_tables.h"
#include "game/store/purchases/inapp_purchase.h"
#include "game/utils/loose_value.h"

/// The result of a fight of the career in the earlier menu: the rewards fly into the sum and the coins to the purse,
/// and who has lost may fight again.
class NewRewardscreen final : public CareerRewardScreen_UGUI {
 public:
  void ShowScreen(int index, int subIndex) override;
  /// The back key, where there is a way on.
  void MoveToNextOnBackKey();

  // ---- For layouts that offer more; this one has no buttons for it ----
  void CallBackShareSnapShotButtonClicked();
  void playCoinDublerAnimation() { StartRoutine(AnimateDoublerButton()); }
  // The answers to offers over the result, by the name of the button: "buy_button" or another.
  void PopUpCallbackDirectcondubbler(const std::string& button) { Answer(button, eNonConsumableItems::COIN_DOUBLER); }
  void PopUpCallbackDirectBuyTimeExpanstion1(const std::string& button) {
    Answer(button, eNonConsumableItems::TIME_EXTENDER_1);
  }
  void PopUpCallbackDirectBuyTimeExpanstion2(const std::string& button) {
    Answer(button, eNonConsumableItems::TIME_EXTENDER_2);
  }
  /// For developers, in the folder of the project: adds how the player has struck to the table that collects it.
  void SavePlayerDataForAI();

 private:
  void SetupLBRB() override;
  Routine RevealRewards() override;
  Routine AnimateDoublerButton();
  static void Answer(const std::string& button, eNonConsumableItems item);

  Child<Label> result_txt{this, "result_txt"};
  Child<Object> match_time{this, "match_time"};
  Child<Label> m_objTimeValueText{this, "m_objTimeValueText"};
  Child<Object> stats{this, "stats"};
  Child<Object> coin_icon{this, "coin_icon"};
  Child<Object> purse{this, "purse"};
  Child<Label> reward_txt{this, "reward_txt"};
  Child<Object> next_cta{this, "next_cta"};
};

namespace {

using Screen = NewRewardscreen;
const auto s_class =
    RegisterComponent<Screen>()
        .Operation("MoveToNextOnBackKey", &Screen::MoveToNextOnBackKey)
        .Operation("CallBackShareSnapShotButtonClicked", &Screen::CallBackShareSnapShotButtonClicked)
        .Operation("playCoinDublerAnimation", &Screen::playCoinDublerAnimation)
        .Operation("PopUpCallbackDirectcondubbler", &Screen::PopUpCallbackDirectcondubbler)
        .Operation("PopUpCallbackDirectBuyTimeExpanstion1", &Screen::PopUpCallbackDirectBuyTimeExpanstion1)
        .Operation("PopUpCallbackDirectBuyTimeExpanstion2", &Screen::PopUpCallbackDirectBuyTimeExpanstion2)
        .Operation("SavePlayerDataForAI", &Screen::SavePlayerDataForAI);

constexpr const char* kNameForAnalytics = "Reward_Screen";
constexpr const char* kPlayerData = "AIConfig/DaskPlayerDataForAI.txt";
constexpr const char* kTables = "content/HalvaneGamesData/game_variable_api_files/cdn_files/";
constexpr int kPhotoWidth = 510, kPhotoHeight = 418;

bool IsWon() { return FightAnalysisData::Instance().m_ePlayerWon == ePlayerType::USER_ROBOT; }

}  // namespace

void NewRewardscreen::ShowScreen(int index, int subIndex) {
  CareerRewardScreen_UGUI::ShowScreen(index, subIndex);
  result_txt->SetText(BaseScreen::GetValueText(IsWon() ? "report_win" : "report_lose"));
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const bool isTimed = fight.m_eFightModePlayed == eGameModes::LADDER;
  match_time->SetActive(isTimed);
  stats->SetActive(!isTimed);
  // Whoever races the clock wants to know it to the thousandth.
  m_objTimeValueText->SetText(fmt::format("{}   <color=#E8CF18>{:.3f}</color>",
                                          BaseScreen::GetValueText("report_matchtime"), fight.m_iFightTime));
}

void NewRewardscreen::MoveToNextOnBackKey() {
  if (m_RB->IsActive()) GoOn();
}

void NewRewardscreen::SetupLBRB() {
  CareerRewardScreen_UGUI::SetupLBRB();
  const bool isAgain = !IsWon() && !Globals::BYORTutorialModeActive && !Globals::gIsEqualizeFromWarningPopup;
  m_objRematchButton->object->SetActive(isAgain);
  next_cta->SetActive(!isAgain);
  reward_txt->SetText(VideoReward::NameOfMoney());
}

Routine NewRewardscreen::RevealRewards() {
  co_await CareerRewardScreen_UGUI::RevealRewards();
  if (RewardStats::Instance().Total() == 0) co_return;
  ScreenCalls::Play(SoundEffect::BYOR_Fight_Coin_Transition);
  co_await ReportOnCards::Fly(coin_icon, purse);
}

// ---- What other layouts may offer ----

Routine NewRewardscreen::AnimateDoublerButton() {
  ScreenCalls::Play(SoundEffect::Short_Bang);
  Tweens::PunchScale(m_transRewardDoubler, glm::vec3(0.2f), 1);
  co_await RealSeconds(1);
  In<&NewRewardscreen::UpdateUserdataWithDelay>(1.5);
}

void NewRewardscreen::CallBackShareSnapShotButtonClicked() {
  if (!ScreenCalls::CheckOnline()) return;
  m_bIsFShareButtonClicked = true;
  LogInForFriends(kNameForAnalytics, [self = Ref(this)](bool hasSucceeded) {
    if (!hasSucceeded || !self) return;
    PostForFriends(self->m_report->object->Need<Widget>().TakePicture(kPhotoWidth, kPhotoHeight), kNameForAnalytics,
                   [] { ShowNewAchievements(eAchievementCause::RESULT_SHARED); });
  });
}

void NewRewardscreen::Answer(const std::string& button, eNonConsumableItems item) {
  PopupMessageScreen::ClosePopUpMessage();
  if (button != "buy_button") {
    ScreenCalls::Play(SoundEffect::Button_Tap_Negative);
    return CareerFightEvents::SendDeclinedPurchase(item == eNonConsumableItems::COIN_DOUBLER);
  }
  if (!ScreenCalls::CheckOnline()) return;
  ScreenCalls::Play(SoundEffect::Button_Tap_Positive);
  const auto& products = InAppData::Instance().m_BatteryDataList;
  const auto product = std::ranges::find(products, item, &InAppData::NonConsumableData::m_eBatteryItem);
  if (product == products.end()) return;
  Globals::CurrentDirectPurchesingId = product->m_InappID;  // reported when it is paid
  InappPurchase::BuyProduct(product->m_InappID);
}

void NewRewardscreen::SavePlayerDataForAI() {
  const auto table = Utility::GetFileData(kPlayerData);
  if (!table) return LogError("There is no table {}", kPlayerData);
  try {
    const RobotFightAnalysis& player = FightAnalysisData::Instance().m_objUserRobotAnalysisData;
    WriteFile(std::string(kTables) + kPlayerData, AddPlayerDataForAI(*table, player));  // logs what goes wrong
  } catch (const ConversionError& error) {
    LogError("{} stays as it is: {}", kPlayerData, error.what());
  }
}
