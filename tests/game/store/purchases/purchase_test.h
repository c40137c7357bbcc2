#pragma once
#include <gtest/gtest.h>

#include <thread>

#include "device/app_store.h"
#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/gallery/lone_start.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/upper_menu.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_data.h"
#include "game/store/purchases/inapp_purchase.h"
#include "game/store/purchases/purchase_orders.h"

/// A player in the menus, with the phone's store behind them.
namespace Shop {

inline std::string Id(const std::string& name) { return "com.halvanegames.kdmarena." + name; }

inline void Frames(int count) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

inline void Open() {
  LoneStart::Run();
  for (int i = 0; i < 1000 && !PricingPlugin::Instance()->IsInitialized(); ++i) {
    Frames(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  MakeFromTemplate("menu_scene_prefab/popup_message_screen");
  MakeFromTemplate("sdk_prefabs/inapp_framework");
  Frames(2);
  UpperMenu::OnMenuOpened();
  Frames(10);
}

inline void Buy(const std::string& name) {
  InappPurchase::BuyProduct(Id(name));
  Frames(10);
}

/// What the box says; empty when it is closed.
inline std::string Message() {
  for (const char* name : {"popup_msg_text", "popup_msg_text_purchase"}) {
    if (const Object* text = FindObject(name)) return text->GetBelow<Label>()->Text();
  }
  return "";
}
inline std::string Text(const char* key) { return BaseScreen::GetValueText(key); }
inline void PressOk() {
  FindObject("ok_button")->Get<Button>()->Tap();
  Frames(2);
}

inline PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }

}  // namespace Shop
