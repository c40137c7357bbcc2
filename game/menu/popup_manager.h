#pragma once
#include <optional>

#include "engine/core/event.h"
#include "game/menu/pop_up_base.h"

/// Which of the popups of PROMOTIONAL_EVENT_POPUP is meant by its index.
NAMED_ENUM(ePromotionPopup, WHATS_NEW_UPDATE, LIVE_EVENT_PROMOTION, VERSUS_PROMOTION, OFFER_PROMOTION)

/// The large popups of the home screen, one after the other by their priorities in Popup/popup_priority.txt. It outlives
/// the scenes. Of a group only the most important popup waits, and a full queue takes no more.
class PopupManager : public Component {
 public:
  struct PopupDetails {
    Ref<PopUpBase> popupObject;
    ePopupType PopupType = ePopupType::NONE;
    int m_index = 0;
    int m_subIndex = 0;
    int priority = 0;  ///< lower ones open earlier
  };

  static PopupManager& Instance();

  /// Queues a popup, and shows it if none is open. Priority -1: that of the table.
  void ActivatePopUp(PopUpBase* popup, ePopupType type, int index, int subIndex, int priority = -1);
  /// While it is set, popups only gather. `ShowPopup` clears it and shows the first one.
  bool bHoldShowPoup = false;
  void ShowPopup();
  /// A popup tells that it was closed.
  void DeactivePopup(ePopupType type, int index);

  /// Drops those that wait; the open one stays.
  void Clear();
  /// For the end of a scene: the open one too.
  void EmptyPopups();
  bool IsPopupQueueEmpty() const { return m_popupQueue.empty(); }
  /// The one on the screen.
  bool PopupActive() const { return m_currentActivePopup.has_value(); }
  const std::optional<PopupDetails>& CurrentPopupActive() const { return m_currentActivePopup; }
  /// A popup was opened.
  static inline Event<> OnActivatePopupEvent;

  void Created() override;

 private:
  void ActivateNextPopup();

  std::vector<PopupDetails> m_popupQueue;  // with the open one
  std::optional<PopupDetails> m_currentActivePopup;
};
