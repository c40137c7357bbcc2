#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/store/offers/title_offers_handler.h"

class CashSale;
class CohortedIapOfferData;

/// A deal on the home screen in short; a tap opens its popup. The home screen makes one for each deal of
/// `TitleOffersHandler`.
class Ugui_TitleOffer final : public Component {
 public:
  void EnableOffer(const TitleOfferInfo& offer);

  void Start() override;
  void LateUpdate() override;

 private:
  void UpdateRobotOffer(const CashSale& sale);
  void UpdateIapOffer();
  void OnfferButtonClicked();

  TitleOfferInfo OfferInfo;
  std::shared_ptr<CohortedIapOfferData> CoOfferData;  ///< which the tile shows, or null

  Child<Button> OfferBtn{this, "OfferBtn"};
  Child<Label> Discount_Text{this, "Discount_Text"};
  Child<Label> Discount_Value{this, "Discount_Value"};
  Child<Object> RobotOffer_Section{this, "RobotOffer_Section"};
  Child<Label> RobotName_Text{this, "RobotName_Text"};
  Child<Label> Rank_Text{this, "Rank_Text"};
  Child<Label> MaxRank_Text{this, "MaxRank_Text"};
  Child<Image> LeagueBg_Image{this, "LeagueBg_Image"};
  Child<Image> Robot_Image{this, "Robot_Image"};
  Child<Object> IapOffer_Section{this, "IapOffer_Section"};
  Child<Label> PackName_Text{this, "PackName_Text"};
  Child<Label> Qauntity_Text{this, "Qauntity_Text"};
  Child<Image> Pack_Image{this, "Pack_Image"};
};
