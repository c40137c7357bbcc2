#include "game/garage/legend/ugui_legend_robot_container.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<Ugui_LegendRobotContainer> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>("menu_scene_prefab/unity_ui/Ugui_LegendRobotContainer");
});

}  // namespace

void Ugui_LegendRobotContainer::Start() {
  container_bg->GroupWithChildrenOf(object->Parent());
  container_bg->changed.Add(this, &Ugui_LegendRobotContainer::OnContainerBtnClicked);
}

void Ugui_LegendRobotContainer::EnableRobotContainer(Callback callback, const CRobot& robot, eLeague league,
                                                     bool isOwned) {
  callbackfunc = std::move(callback);
  objCRobot = &robot;
  robot_img->SetPicture(AssetBundles::LoadResource<Picture>("byor/legend_thumbnails/" + robot.m_sRobotName));
  UpdateRobotContainer(league);
  const GameCurrency& cost = robot.m_objCost;
  equiptag->SetActive(isOwned);
  infobadge->SetActive(!isOwned && (cost.IsHotSelling() || cost.IsOnDiscount() || cost.IsNewItem()));
  container_bg->object->SetActive(callbackfunc != nullptr);
}

void Ugui_LegendRobotContainer::UpdateRobotContainer(eLeague league) {
  if (!objCRobot) return;
  txtLeagueIcon->SetText(UGUIScreenManager::GetLeagueSymbol(league));
  LeagueBg->SetPicture(AssetBundles::LoadResource<Picture>("leauge_bg/" + Globals::ToLower(NameOf(league))));
  const CRobot* robot = CRobotsInfo::Instance().GetRobotInfo(objCRobot->m_sRobotName, league);
  robotRank->SetText(robot ? Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) +
                                 std::to_string(robot->GetUpgradeStageInfo(0).m_objStageAps.Rank())
                           : "");
}

void Ugui_LegendRobotContainer::OnContainerBtnClicked(Control& toggle) {
  if (const Callback callback = callbackfunc; callback && toggle.IsOn()) callback(*this);
}
