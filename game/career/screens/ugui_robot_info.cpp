#include "game/career/screens/ugui_robot_info.h"

#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/robot_info.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/player_text.h"

static const RegisterComponent<Ugui_RobotInfo> s_class;

void Ugui_RobotInfo::EnableRobotInfo(std::shared_ptr<RobotInfo> robotinfo, std::function<void()> elementBtnCallback) {
  rpsInfo->SetActive(false);
  _robotinfo = std::move(robotinfo);
  _ElementBtnCallback = std::move(elementBtnCallback);
  ElementBtn->object->SetActive(_ElementBtnCallback != nullptr);
  object->SetActive(true);
  UpdateRobotInfo();
}

void Ugui_RobotInfo::UpdateRobotInfo() {
  if (!_robotinfo) return;
  const CustomRobotData* built = _robotinfo->CustomRobotData.get();
  LabelRobotName->SetText(PlayerText::InCapitals(Globals::GivenNameOf(*_robotinfo)));
  LabelRank->SetText(Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + " " +
                     std::to_string(_robotinfo->MyAPS().Rank()));
  const eElement element = built ? built->IsAnyPartElement() : eElement::NONE;
  LabelElement->SetText(Globals::GetTextMeshProFontSymbols(Globals::GetElementSymbol(element)));
}

void Ugui_RobotInfo::SetRPSinfo(float percent, bool isNothingToCompare, bool showElementBtn) {
  ElementBtn->object->SetActive(showElementBtn);
  rpsInfo->SetActive(!isNothingToCompare);
  if (isNothingToCompare) return;
  const bool isBetter = percent > 0;
  const Color color = *ColorOf(percent == 0 ? "ink" : isBetter ? "good" : "bad");
  rps_arrow->tint = color;
  rps_arrow->object->SetLocalAngles({0, 0, isBetter ? 90 : -90});
  rps_arrow->object->SetActive(percent != 0);
  rps_desc_text->SetColor(color);
  const char* key = percent == 0 ? "elemental_neutral_text"
                    : isBetter   ? "elemental_bonus_text"
                                 : "elemental_disadv_text";
  rps_desc_text->SetText(BaseScreen::GetValueText(key, fmt::format("{:+.2f}", percent)));
}

void Ugui_RobotInfo::OnElementBtnClicked(Control&) {
  ScreenCalls::PlayTap();
  if (_ElementBtnCallback) _ElementBtnCallback();
}
