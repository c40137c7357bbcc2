#include "game/state/purse/owned_anims.h"

#include "engine/core/log.h"
#include "game/state/game_debug.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"

std::string OwnedAnimData::ToString() const {
  return fmt::format("Anim Type : {}, Robot Name : {}, Count : {}", NameOf(m_eAnimType), m_sRobotName, m_iRemCnt);
}

OwnedAnims& OwnedAnims::Instance() {
  static OwnedAnims instance;
  return UpToDate(instance, &OwnedAnims::Initialize);
}

bool OwnedAnims::DataAvailableInPrefs() { return CustomPlayerPref::HasKey(PlayerPrefData::Key_Owned_Anims_Data); }

/// Each record, "4,VANTOR,2,1,1", ends with "|||": type, robot, total, used, remaining.
void OwnedAnims::Initialize() {
  m_listOwnedAnims.clear();
  m_unreadRecords.clear();
  if (!DataAvailableInPrefs()) return;
  for (const std::string& record : EndedRecords(CustomPlayerPref::GetString(PlayerPrefData::Key_Owned_Anims_Data))) {
    try {
      const TableLine line(record);
      m_listOwnedAnims.push_back({{.m_iRemCnt = line.Int(4), .m_iUsedCnt = line.Int(3), .m_iTotalCnt = line.Int(2)},
                                  line.SavedEnum<eCustomRobotAnimTypes>(0),
                                  line.Text(1)});
    } catch (const std::exception& error) {
      LogError("The save's move \"{}\" is kept, but can't be used: {}", record, error.what());
      m_unreadRecords.push_back(record);
    }
  }
  SaveAnimDataToPrefs();
}

void OwnedAnims::SaveAnimDataToPrefs() const {
  std::string data;
  for (const OwnedAnimData& anim : m_listOwnedAnims) {
    data += fmt::format("{},{},{},{},{}|||", static_cast<int>(anim.m_eAnimType), anim.m_sRobotName, anim.m_iTotalCnt,
                        anim.m_iUsedCnt, anim.m_iRemCnt);
  }
  for (const std::string& record : m_unreadRecords) data += record + "|||";
  CustomPlayerPref::SetString(PlayerPrefData::Key_Owned_Anims_Data, data, true);
}

OwnedAnimData* OwnedAnims::Find(eCustomRobotAnimTypes type, std::string_view robotName) {
  const std::string name = Globals::ToUpper(robotName);
  for (OwnedAnimData& anim : m_listOwnedAnims) {
    if (anim.m_eAnimType == type && anim.m_sRobotName == name) return &anim;
  }
  return nullptr;
}

void OwnedAnims::AddAnimInOwnedList(eCustomRobotAnimTypes type, std::string_view robotName, int count) {
  OwnedAnimData* anim = Find(type, robotName);
  if (!anim) anim = &m_listOwnedAnims.emplace_back(OwnedAnimData{{}, type, Globals::ToUpper(robotName)});
  anim->Add(count);
}

void OwnedAnims::ChangeUse(eCustomRobotAnimTypes type, std::string_view robotName, int change) {
  QV::Debug::Debug::LogFormat("{0} {1}", type, robotName);
  OwnedAnimData* anim = Find(type, robotName);
  if (!anim) return;
  QV::Debug::Debug::LogFormat("Owned : {0} {1}", type, anim->m_sRobotName);
  anim->Use(change);
}

const OwnedAnimData* OwnedAnims::GetOwnedAnim(std::string_view robotName, eCustomRobotAnimTypes type) const {
  for (const OwnedAnimData& anim : m_listOwnedAnims) {
    if (anim.m_eAnimType == type && Globals::ToUpper(anim.m_sRobotName) == Globals::ToUpper(robotName)) return &anim;
  }
  return nullptr;
}

std::vector<OwnedAnimData> OwnedAnims::GetOwnedAnimsList(eCustomRobotAnimTypes type) const {
  std::vector<OwnedAnimData> anims;
  std::copy_if(m_listOwnedAnims.begin(), m_listOwnedAnims.end(), std::back_inserter(anims),
               [&](const OwnedAnimData& anim) { return anim.m_eAnimType == type; });
  return anims;
}

std::string OwnedAnims::ToString() const {
  std::string text;
  for (const OwnedAnimData& anim : m_listOwnedAnims) text += anim.ToString() + "\n";
  return text;
}
