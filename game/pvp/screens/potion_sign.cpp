#include "game/pvp/screens/potion_sign.h"

#include "engine/content/content_check.h"
#include "game/fight/perks/potions_system.h"
#include "game/menu/base_screen.h"
#include "game/state/utility_pictures.h"

static const RegisterComponent<PotionSign> s_class;
static const ContentQuestions s_questions([](ContentCheck& check) { check.Wants("text", "click_equip"); });

void PotionSign::Describe(Members& m) { m("isOffer", m_isOffer); }

void PotionSign::Enabled() { PotionsSystem::Instance().LoadPlayerPotion(); }

void PotionSign::LateUpdate() {
  std::string time = PotionsSystem::Instance().GetRemainingPotionTimer();
  const ePotion potion = PotionsSystem::Instance().PlayerPotion();
  potion_bg->object->SetActive(m_isOffer || potion != ePotion::NONE);
  potion_icon->SetPicture(Utility::GetPotionIcon(potion));
  potion_timer->SetText(potion != ePotion::NONE ? std::move(time) : BaseScreen::GetValueText("click_equip"));
}
