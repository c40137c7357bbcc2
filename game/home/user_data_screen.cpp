#include "game/home/user_data_screen.h"

#include "engine/content/content_check.h"
#include "engine/ui/tint.h"
#include "engine/ui/widget_tweens.h"
#include "game/career/tournament.h"
#include "game/home/top_bar.h"
#include "game/menu/fades/fade_in_out_complete_object.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/menu/widgets/glowing_button.h"
#include "game/online/my_face_book.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "game/state/utility_tables.h"

namespace {

const RegisterComponent<UserDataScreen> s_class;

using namespace Globals;

constexpr double kAchievementsDelay = 0.3;
// Towards the player, before what dims the rest in a tutorial.
constexpr float kTutorialDepth = -3, kInboxTutorialDepth = -3.5f;

const ContentQuestions s_questions([](ContentCheck& check) {
  WantsLayout(check, "menu_scene_prefab/userdata", TypeName<UserDataScreen>());
  for (const auto& [name, buff] : NamesOf(eBuff{}).All()) {
    if (buff >= 0) check.Wants("text", fmt::format("buff_{}", buff));
  }
});

void SetDepth(Object& part, float z) { part.SetLocalPosition({part.LocalPosition().x, part.LocalPosition().y, z}); }

/// An empty text hides it.
void ShowBadge(Object& badge, const std::string& text) {
  badge.Need<Label>("value_txt").SetText(text);
  badge.SetActive(!text.empty());
}

}  // namespace

// ---- Start, show, hide ----

void UserDataScreen::Start() {
  PopupMessageScreen::Start();
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  m_rank->ShowAtOnce(TopBar::RobotRank());
  m_steel->ShowAtOnce(purse.Steel());
  m_coins->ShowAtOnce(purse.Coins());
  m_cash->ShowAtOnce(purse.Cash());
  m_inventoryBadge->SetActive(false);
  m_communicationBadge->SetActive(false);
  BindButtons();
  EnableCurrency();
  UpdateScreen();
  CheckTicketCount();
}

void UserDataScreen::ShowScreen(int index, int subIndex) {
  if (index != 0) m_iIndex = index;
  if (subIndex != 0) m_iSubIndex = subIndex;
  if (TutorialScreenInfo::TutorialModeActive) {
    for (Object* place : {&*m_CM, &*m_LT, &*m_RT}) SetDepth(*place, kTutorialDepth);
  }
  object->SetActive(true);
  EnableCurrency();
  UpdateScreen();
  ChangSpriteTextObject();
}

void UserDataScreen::HideScreen() {
  m_popups->HideScreen();
  object->SetActive(false);
}

void UserDataScreen::ShowPanel() {
  object->SetActive(true);
  UpdateScreen();
}

// ---- What it shows ----

void UserDataScreen::UpdateScreen() {
  UpdateUserDataRank();
  TopBar::ShowLevel(*m_levelNumber, *m_levelProgress);
  UpdateMoney();
  ShowBuff();
  CheckAchievementCount();
  UpdateInventoryBadge();
  if (!IsWaiting<&UserDataScreen::UpdateAchievements>()) In<&UserDataScreen::UpdateAchievements>(kAchievementsDelay);
  if (IsOwner(eGameControllers::MainController)) ShowAddCashCoinButton();
  m_offerBtn->object->SetActive(TopBar::HasOffer(Owner()));
  UpdateControls();
}

void UserDataScreen::UpdateUserDataRank() {
  const int before = m_rank->MaxNumber();
  TopBar::ShowRobot(*m_robotName, *m_rank);
  const int rank = TopBar::RobotRank();
  m_rank->object->Parent()->SetActive(rank > 0);
  if (rank == 0 || rank == before) return;
  SetTint(*m_rankGlow, rank > before ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1});
  Flash(*m_rankGlow);
}

void UserDataScreen::UpdateMoney() {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (m_cash->MaxNumber() != purse.Cash()) Flash(*m_cashGlow);
  if (m_coins->MaxNumber() != purse.Coins()) Flash(*m_coinsGlow);
  m_cash->SetMaxNumber(purse.Cash());
  m_coins->SetMaxNumber(purse.Coins());
  m_steel->SetMaxNumber(purse.Steel());
  m_cashCoinList->SetCashCoinScrollIndex();
}

/// Twice. Only the menu has what fades it.
void UserDataScreen::Flash(Object& glow) {
  const auto* menu = dynamic_cast<MainController*>(Owner());
  if (!menu || !menu->obj_FadeSystem) return;
  FadeInOutCompleteObject& fades = *menu->obj_FadeSystem;
  fades.BeTransparent(&glow, 0);
  fades.BeOpaque(&glow, 0.5f);
  fades.BeTransparent(&glow, 0.5f, 1);
  fades.BeOpaque(&glow, 0.3f, 1.5f);
  fades.BeTransparent(&glow, 0.3f, 2);
}

void UserDataScreen::ShowBuff() {
  UserData& player = UserData::Instance();
  const eBuff buff = player.CurrentTinkerBuff();
  Object& place = m_tinkerBuff->object->Need("buff_card");
  place.DestroyChildren();
  m_tinkerBuff->object->SetActive(buff != eBuff::INVALID);
  if (buff == eBuff::INVALID) return;
  CreateFromResource(fmt::format("tinker/buff_card{}", static_cast<int>(buff)), &place);
  if (std::exchange(player.m_BuffGlowOnPurchase, false)) m_tinkerBuff->object->Need<GlowingButton>().SetEnable(true, 1);
}

void UserDataScreen::ShowHudSteel(bool val) {
  m_steel->object->Parent()->SetActive(val);
  m_currentRobot->SetActive(!val);
}

void UserDataScreen::PlayModuleAnimation() {
  auto& glow = m_modulesGlow->Need<AlphaTweener>();
  glow.Reset();
  glow.PlayForward();
}

void UserDataScreen::UpdateAchievements() { TopBar::ShowAchievementsOfPurse(); }

void UserDataScreen::LateUpdate() {
  PopupMessageScreen::LateUpdate();
  if (TopBar::CountInbox()) UpdateCommunicationBadge();
  if (!m_offerBtn->object->IsActive() || isCustomPopUpActive) return;
  const std::string left = TopBar::CountDownOffer();
  m_dealTimer->SetText(left);
  m_offerBtn->object->SetActive(!left.empty());
}

// ---- Badges ----

void UserDataScreen::CheckAchievementCount() {
  if (!m_achievementButton->IsInteractable()) return;
  const int count = UpperMenu::NoOfUncollectedReward();
  ShowBadge(*m_achievementBadge, count > 0 ? std::to_string(count) : "");
}

void UserDataScreen::UpdateInventoryBadge() {
  if (m_inventoryButton->IsInteractable()) m_inventoryBadge->SetActive(TopBar::HasInventoryBadge());
}

/// Among them are passes for the tier that is chosen on the map, unless it is open.
void UserDataScreen::CheckTicketCount() {
  using enum eTicketType;
  if (!MyFaceBook::IsSessionValid() || !Utility::CheckInternetConnection()) return;
  constexpr eTicketType kPasses[] = {undefined, uw2ticket, hlx1ticket, hlx2ticket};  // by tiers
  const Tournament& career = Tournament::Instance();
  const auto tier = static_cast<size_t>(career.m_eSelectedTier);
  const bool hasPass = career.m_eSelectedTier != career.UnLockedTier() && tier < std::size(kPasses);
  MyFaceBook::Instance().GetTicketCount(hasPass ? kPasses[tier] : undefined, [self = Ref(this)](int count) {
    const bool isFirstEnergyDue = CustomPlayerPref::GetInt(PlayerPrefData::Key_DEFAULT_ENERGY_RECEIVED) == 0;
    if (self) self->ticketCount = count + (isFirstEnergyDue ? 1 : 0);
  });
}

/// Of the menu alone. Its popup and its inbox have badges of their own.
void UserDataScreen::UpdateCommunicationBadge() {
  const auto* menu = dynamic_cast<MainController*>(Owner());
  if (!menu || menu->CurrentScreenName() == ScreenNames::INBOX_SCREEN) return;
  if (menu->CurrentPopUpType() == ePopupType::COMMUNICATION_POPUP) return;
  ShowBadge(*m_communicationBadge, UpperMenu::inboxCount + UpperMenu::NewNFCount > 0 ? "!" : "");
}

// ---- Which buttons react ----

void UserDataScreen::UpdateControls() {
  using enum eGameControllers;
  ShowHudSteel(false);
  m_levelTooltip->SetActive(false);
  DisablePvPBatteryTapButton();
  if (BYORTutorialModeActive) {
    if (IsOwner(MainController) && !TopBar::IsHeldByTutorial()) {
      EnableUserData();
      ActivateInboxBtn();
    } else {
      DisableUserData();
      if (!TopBar::IsHeldByTutorial()) ShowBackButton();
      DisableInboxBtn();
    }
    return DisablePvPBatteryTapButton();
  }
  ActivateInboxBtn();
  if (IsOwner(MainController)) {
    ActivateGachaInventoryBtn();
    if (!isTagMode) return;
    DisableGachaInventoryBtn();
    DisableInboxBtn();
    DisableBatteryTapButton();
  } else if (IsOwner(InAppController)) {
    DisableAddCashCoinButton();
    DeactivateAchievementButton();
    DisableGachaInventoryBtn();
    DisableInboxBtn();
    DisableFreeButton();
    if (!isTagMode) return;
    DisableBatteryTapButton();
    HideCurrentRobotInfo();
  } else if (IsOwner(ProfileScreenController)) {
    DisableUserData();
    DisableInboxBtn();
    DisableGachaInventoryBtn();
    ShowBackButton();
    if (isTagMode) HideCurrentRobotInfo();
  } else if (IsOwner(TagController) || IsOwner(LiveEventsController)) {
    DisableInboxBtn();
    DisableBatteryTapButton();
    HideCurrentRobotInfo();
  } else if (IsOwner(PVPController)) {
    DisableBatteryTapButton();
    EnablePvPBatteryTapButton();
    ShowHudSteel(true);
  }
}

void UserDataScreen::SetAllButtons(bool isOn) {
  for (Button* button : {&*m_backButton, &*m_addButton, &*m_achievementButton, &*m_inventoryButton, &BatteryTapButton(),
                         &PvPBatteryTapButton(), &*m_moduleBtn, &*m_freeBtn}) {
    button->SetInteractable(isOn);
  }
}

void UserDataScreen::EnableUserData() {
  SetAllButtons(true);
  if (TopBar::IsAtInboxOrInventory(Owner())) DisableGachaInventoryBtn();  // back from the cards would lead to the cards
  PvPBatteryTapButton().object->SetActive(true);
  CheckAchievementCount();
  ActivateGachaInventoryBtn();
}

void UserDataScreen::DisableUserData() {
  SetAllButtons(false);
  PvPBatteryTapButton().object->SetActive(false);
  m_achievementBadge->SetActive(false);
}

void UserDataScreen::ActiveAchievementButton() {
  m_achievementButton->SetInteractable(true);
  CheckAchievementCount();
}

void UserDataScreen::DeactivateAchievementButton() {
  m_achievementButton->SetInteractable(false);
  m_achievementBadge->SetActive(false);
}

void UserDataScreen::EnablePvPBatteryTapButton() {
  m_userBattery->object->SetActive(false);
  m_pvpBattery->object->SetActive(true);
  PvPBatteryTapButton().object->SetActive(true);
  PvPBatteryTapButton().SetInteractable(true);
}

void UserDataScreen::DisablePvPBatteryTapButton() {
  m_pvpBattery->object->SetActive(false);
  PvPBatteryTapButton().object->SetActive(false);
  PvPBatteryTapButton().SetInteractable(false);
}

void UserDataScreen::ActivateGachaInventoryBtn() {
  if (TopBar::IsAtInboxOrInventory(Owner())) return;
  m_inventoryButton->SetInteractable(true);
  UpdateInventoryBadge();
}

void UserDataScreen::DisableGachaInventoryBtn() {
  m_inventoryButton->SetInteractable(false);
  m_inventoryBadge->SetActive(false);
}

void UserDataScreen::ActivateInboxBtn() {
  if (IsOwner(eGameControllers::ProfileScreenController) || TopBar::IsAtInboxOrInventory(Owner())) return;
  m_communicationButton->SetInteractable(true);
  UpdateCommunicationBadge();
}

void UserDataScreen::DisableInboxBtn() {
  m_communicationButton->SetInteractable(false);
  m_communicationBadge->SetActive(false);
}

void UserDataScreen::UpdateInboxPosForTut() { SetDepth(*m_communicationButton->object, kInboxTutorialDepth); }
void UserDataScreen::ResetCommunicationBtnPos() { SetDepth(*m_communicationButton->object, 0); }

// ---- Popups ----

void UserDataScreen::ShowLevelIncreased() {
  if (IGameController* owner = Owner()) owner->ShowLevelUpPopup();
}

void UserDataScreen::ShowBatteryPopUp() {
  ScreenCalls::Play(SoundEffect::Pop_up);
  m_popups->ShowBatteryPopup();
}
