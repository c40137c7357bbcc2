#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/shortfall.h"

struct CStorePack;

/// The small store: a pack with just enough of what the player lacks, and beside it a bigger one that fits what he
/// usually spends. `Shortfall::Show` opens it over the screen on which he can't pay.
class ContextualMinistorePopupScreen final : public PopupMessageScreen, public IScreen {
 public:
  /// What for it opens next. False: it sells nothing for that.
  bool SetMinistoreData(eStoreType currency, int insufficientBy, const std::string& screen, const std::string& item);
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;

  /// The last choice, for the report of its purchase: "Sell" is the small pack, "Upsell" the big one.
  static inline std::string m_sClickedProductType;

  void Start() override;

 private:
  struct Pack {
    Ref<Object> panel;
    std::string productId;
  };

  void ShowPack(Pack& pack, const CStorePack* sold) const;
  void Buy(const Pack& pack, const std::string& type);
  void Close(const std::string& productId, const std::string& how) const;
  void Send(const std::string& action, const std::string& detail, const std::string& productIds) const;

  eStoreType m_currency = eStoreType::COIN;
  int m_iInsufficientBy = 0;
  std::string m_sSourceScreen, m_sItemName;  // for analytics
  Pack m_pack1, m_pack2;
};
