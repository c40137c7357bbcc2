#include "game/garage/parts/ugui_part_container.h"

#include "game/assets/asset_bundles.h"
#include "game/garage/parts/part_key.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_pictures.h"

namespace {

const RegisterComponent<Ugui_PartContainer> s_class;

/// A picture that is missing leaves the old one.
void Show(Image& image, const std::string& path) {
  if (const auto picture = AssetBundles::LoadResource<Picture>(path)) image.SetPicture(picture);
}

}  // namespace

void Ugui_PartContainer::Start() {
  container_bg->GroupWithChildrenOf(object->Parent());
  container_bg->changed.Add(this, &Ugui_PartContainer::OnContainerBtnClicked);
}

void Ugui_PartContainer::EnablePartContainer(const PartKey& part, Callback callback) {
  object->SetName(part.ToString());
  container_bg->SetTouchArea(callback != nullptr);
  m_report = callback ? [callback = std::move(callback), part] { callback(part); } : std::function<void()>();

  const bool isElemental = part.league == eLeague::ELEMENTAL;
  const std::string grade = Globals::ToLower(isElemental ? NameOf(part.element) : NameOf(part.league));
  Show(*partLeague, "leauge_bg/" + grade);
  Show(*part_img, Utility::PartPicturePath(part.robot, part.part, part.league));
  txtLeagueIcon->SetText(UGUIScreenManager::GetSymbol(part.league, part.element));
  txtCat->SetText(Globals::GetCategoryText(CRobotsInfo::Instance().GetRobotCategory(part.robot)));
  const COwnedPartUpgrade* owned = part.Owned();
  partStage->SetText(std::to_string(owned ? owned->m_iUpgradeStage : 0));
  ShowRankVal(part.Rank());
  UnHideLock(false);
}

void Ugui_PartContainer::ShowRankVal(int rank) {
  robotRank->SetText(Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + std::to_string(rank));
}

void Ugui_PartContainer::OnContainerBtnClicked(Control& toggle) {
  if (const auto report = m_report; report && toggle.IsOn()) report();
}
