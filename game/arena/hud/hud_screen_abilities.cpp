// Abilities and mods at work.
#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/arena/hud/hud_screen.h"
#include "game/fight/ability_icon.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_pictures.h"

using enum ePlayerType;

namespace {

std::string IconOf(eRobotAbility ability) { return "ingame_menuprefabs/Ability/" + Globals::ToLower(NameOf(ability)); }

const ContentQuestions s_questions([](ContentCheck& check) {
  using enum eRobotAbility;
  for (const eRobotAbility ability :
       {CorrosiveFists, ShatterShock, SystemScramble, SpectralBurn, EchoStrike, AtomicCollapse, SacredRage, ArmorRip,
        ThrowBack, Combust, RoyalShockWave, VenomousClaw}) {
    check.WantsAsset<Template>(IconOf(ability));
  }
});

}  // namespace

AbilityIcon* HUDScreen::AddAbilityIcon(eRobotAbility ability, ePlayerType side) {
  Object* icon = MakeFromTemplate(IconOf(ability), At(side).abilities);
  return icon ? icon->Get<AbilityIcon>() : nullptr;
}

void HUDScreen::SetAbilityActive(bool isActive) { m_abilities->SetActive(isActive); }

void HUDScreen::SetAbilityActive(eExclusiveRobotAbility ability, bool isActive) {
  if (ability == eExclusiveRobotAbility::LAST_STAND) m_lastStand->SetActive(isActive);
  if (ability != eExclusiveRobotAbility::SECOND_WIND) return;
  m_secondWind->SetActive(isActive);
  m_isScoreReached->SetOn(false);
  m_score->SetText("");
}

void HUDScreen::UpdateAbliltyProgress(float value) { m_lastStandProgress->SetValue(value); }

void HUDScreen::UpdateAbliltyScore(int score, int wanted) {
  m_score->SetText(fmt::format("{}/{}", score, wanted));
  m_isScoreReached->SetOn(score >= wanted);
}

// ---- Mods, in fights against other players ----

void HUDScreen::ShowMod(ePlayerType type) {
  Image* icon = At(type).mod;
  if (!icon) return;
  const RobotInfo* robot = Robot(type);
  const bool hasMod = FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::PVP && robot &&
                      robot->m_objModValues && robot->m_objModValues->m_eMod != eMods::NONE;
  icon->object->SetActive(hasMod);
  if (!hasMod) return;
  const PVPModValues& mod = *robot->m_objModValues;
  icon->SetPicture(Utility::GetModIcon(mod.m_eMod, mod.m_ePotency));
  if (auto* counter = icon->object->GetBelow<Label>()) counter->SetText("");
  UpdateModValues(type);
}

void HUDScreen::UpdateModValues(ePlayerType type) {
  const RobotInfo* robot = Robot(type);
  Label* counter = At(type).mod ? At(type).mod->object->GetBelow<Label>(true) : nullptr;
  if (!counter || !robot || !robot->m_objModValues) return;
  const PVPModValues& mod = *robot->m_objModValues;
  if (mod.m_eMod == eMods::INCREASE_LP_DMG) {
    counter->SetText(fmt::format("{}/{}", mod.m_iValue1, mod.m_iParam1));
  } else if (mod.m_eMod == eMods::FINAL_BREATH) {
    counter->SetText(mod.m_fValue2 > 0 ? std::to_string(static_cast<int>(mod.m_fValue2)) : "");
  }
}
