#include "game/loading/loading_art.h"

#include "engine/content/content_check.h"
#include "engine/core/object.h"
#include "engine/scene/template.h"
#include "engine/ui/label.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/base_screen.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kElements = "parts_info/RPS_Params.txt";

void Write(const Object& art, const std::string& name, const std::string& text) {
  const Object* place = art.FindDescendant(name);
  if (Label* label = place ? place->Get<Label>() : nullptr) label->SetText(text);
}

/// Before the catalogue is there, the texts stay as the picture has them.
void WriteRanks(const Object& art, const std::string& kind, int (*rankIn)(eLeague)) {
  if (CRobotsInfo::Instance().State() != eCatalogueState::READY) return;
  for (const eLeague league :
       {eLeague::BRONZE, eLeague::SILVER, eLeague::GOLD, eLeague::PLATINUM, eLeague::ELEMENTAL}) {
    Write(art, kind + "_" + Globals::ToLower(NameOf(league)) + "_rank", "* " + std::to_string(rankIn(league)));
  }
}

/// Of a robot built from the parts that players like best.
int RankOfBuiltRobot(eLeague league) {
  using enum eBodyPartType;
  static constexpr std::pair<const char*, eBodyPartType> kParts[] = {
      {"vantor", HEAD},     {"hexley", TORSO},      {"kordath", R_HANDS},
      {"tundrel", L_HANDS}, {"juggernaut", R_LEGS}, {"grimbolt", L_LEGS},
  };
  int rank = 0;
  for (const auto& [robot, part] : kParts) {
    const CPart* found = CRobotsInfo::Instance().GetPartInfo(robot, part, league);
    if (found) rank += found->GetPartStageAPS(eUpgradeStage::Base).Rank();
  }
  return rank;
}

int RankOfLegend(eLeague league) {
  const CRobot* found = CRobotsInfo::Instance().GetRobotInfo("pellor", league);
  return found ? found->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps.Rank() : 0;
}

/// What an elemental part adds, by its robot's category.
void WriteElements(const Object& art) {
  ReadTable(kElements, [&](const TableLine& line) {
    if (line.Count() < 4) throw std::runtime_error("a percentage for each category is needed");
    for (size_t i = 0; i < 4; ++i) {
      Write(art, fmt::format("c{}_text", i + 1), fmt::format("{} %", line.FloatOrZero(i)));
    }
  });
}

Object* Make(const std::string& name, Object* parent) {
  const auto found = AssetBundles::LoadResource<Template>("menuprefabs/loading/" + name);
  return found ? Object::Copy(found->Root(), parent) : nullptr;
}

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>("menuprefabs/loading/default_loading");
  for (const auto& [name, value] : NamesOf(eLoadingType{}).All()) {
    if (value >= 0) check.WantsAsset<Template>("menuprefabs/loading/" + Globals::ToLower(name));
  }
});

}  // namespace

Object* LoadingArt::Make(eLoadingType loadingType, Object* parent) {
  if (loadingType == eLoadingType::NONE) return nullptr;
  Object* art = ::Make(Globals::ToLower(NameOf(loadingType)), parent);
  if (!art) return nullptr;
  if (loadingType == eLoadingType::LOADING2) WriteRanks(*art, "byor", &RankOfBuiltRobot);
  if (loadingType == eLoadingType::LOADING3) WriteRanks(*art, "legend", &RankOfLegend);
  if (loadingType == eLoadingType::LOADING10) WriteElements(*art);
  BaseScreen::ChangSpriteTextObject(art);
  return art;
}

Object* LoadingArt::MakeDefault(Object* parent) {
  Object* art = ::Make("default_loading", parent);
  BaseScreen::ChangSpriteTextObject(art);
  return art;
}
