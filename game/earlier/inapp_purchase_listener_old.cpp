#include "game/earlier/inapp_purchase_listener_old.h"

#include "engine/core/object.h"

static const RegisterComponent<InappPurchaseListener_Old> s_class;

void InappPurchaseListener_Old::SetOn(bool isOn) {
  Object* place = FindObject("inapp_purchase_listener");
  if (!place) return;
  auto* own = place->GetOrAdd<InappPurchaseListener_Old>();
  for (Component* component : place->Components()) {
    auto* listener = dynamic_cast<InappPurchaseListener*>(component);
    if (listener) listener->SetEnabled((listener == own) == isOn);
  }
}
