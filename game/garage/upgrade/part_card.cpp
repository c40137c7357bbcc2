#include "game/garage/upgrade/part_card.h"

#include "game/assets/asset_bundles.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_pictures.h"

static const RegisterComponent<PartCard> s_class;

PartCard::Look PartCard::LookOf(const UpgradeItem& item) {
  return {.robotName = item.RobotName(),
          .part = item.IsPart() ? std::optional(item.Part()) : std::nullopt,
          .league = item.League(),
          .element = item.Element(),
          .stage = item.Stage(),
          .rank = item.Owned().m_objCurrAPS.Rank()};
}

PartCard::Look PartCard::LookAfterTransform(const UpgradeItem& item, eElement element) {
  const CatalogueRecord& next = *item.NextRecord();
  Look look = LookOf(item);
  look.league = static_cast<eLeague>(static_cast<int>(item.League()) + 1);
  look.element = look.league == eLeague::ELEMENTAL ? element : eElement::NONE;
  look.stage = 0;
  look.rank = next.GetUpgradeStageInfo(0).m_objStageAps.Rank();
  return look;
}

void PartCard::Show(const Look& look) {
  const bool isMetal = look.league != eLeague::ELEMENTAL;
  const std::string ground = isMetal                          ? NameOf(look.league)
                             : look.element == eElement::NONE ? NameOf(eLeague::PLATINUM)
                                                              : NameOf(look.element);
  const std::string picture = look.part ? Utility::PartPicturePath(look.robotName, *look.part, look.league)
                                        : "byor/legend_thumbnails/" + Globals::ToLower(look.robotName);
  league_bg->SetPicture(AssetBundles::LoadResource<Picture>("leauge_bg/" + ground));
  robot_img->SetPicture(AssetBundles::LoadResource<Picture>(picture));
  league_icon->SetText(UGUIScreenManager::GetSymbol(look.league, look.element));
  cat_text->SetText(Globals::GetCategoryText(CRobotsInfo::Instance().GetRobotCategory(look.robotName)));
  rank->SetText(Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + std::to_string(look.rank));
  part_upgrade->done = look.stage;
}
