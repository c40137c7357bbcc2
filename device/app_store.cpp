#include "device/app_store.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <nlohmann/json.hpp>
#include <random>

#include "device/dialogs.h"
#include "device/phone_memory.h"
#include "device/phone_text.h"
#include "device/store_account.h"
#include "engine/app/window.h"
#include "engine/content/content_check.h"
#include "engine/content/content_files.h"
#include "engine/content/text_lines.h"

using AppStore::Payment;
using AppStore::Product;
using AppStore::Purchase;
using nlohmann::json;

namespace {

constexpr const char* kPriceList = "services/store_products.txt";
constexpr const char* kPurchases = "store_purchases";

constexpr const char *kPay = "phone_pay_text", *kBuy = "buy_text", *kCancel = "cancel_text";
const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {kPay, kBuy, kCancel}) check.Wants("text", text);
});

std::vector<Product> ReadPriceList() {
  std::vector<Product> products;
  ReadLines({kPriceList, ContentFiles::Read(kPriceList).value_or("")}, [&](const std::string& line) {
    Words words(line);
    Product product;
    product.id = words.Next("a product");
    product.dollars = fmt::format("{:.2f}", words.Number("its price"));
    const std::string kind = words.Next("\"once\" or \"again\"");
    if (kind != "once" && kind != "again") throw std::runtime_error("it is bought \"once\" or \"again\", not " + kind);
    product.isForGood = kind == "once";
    product.title = words.Rest();
    products.push_back(std::move(product));
  });
  return products;
}

/// False when the phone can't keep that: then the old ones stay.
bool Remember(const std::vector<Purchase>& purchases) {
  const std::string before = PhoneMemory().GetString(kPurchases);
  json list = json::array();
  for (const Purchase& purchase : purchases) list.push_back({purchase.productId, purchase.token, purchase.time});
  PhoneMemory().SetString(kPurchases, list.dump());
  if (PhoneMemory().Save()) return true;
  PhoneMemory().SetString(kPurchases, before);
  return false;
}

std::string MakeToken() {
  std::random_device random;
  return fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
}

/// True when the product now belongs to the player.
bool Sell(const Product& product) {
  const auto handOut = [&product] {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    std::vector<Purchase> purchases = AppStore::Purchases();
    purchases.push_back({product.id, MakeToken(), std::chrono::duration_cast<std::chrono::milliseconds>(now).count()});
    return Remember(purchases);
  };
  return Window::IsOpen() ? StoreAccount::Pay(std::stod(product.dollars), handOut) : handOut();
}

bool IsOwned(std::string_view productId) {
  const std::vector<Purchase> purchases = AppStore::Purchases();
  return std::ranges::find(purchases, productId, &Purchase::productId) != purchases.end();
}

std::optional<Payment> PayIfUnseen(const Product&) {
  return Window::IsOpen() ? std::nullopt : std::optional(Payment::BOUGHT);
}

}  // namespace

const std::vector<Product>& AppStore::Products() {
  static const std::vector<Product> products = ReadPriceList();
  return products;
}

const Product* AppStore::FindProduct(std::string_view id) {
  const auto found = std::ranges::find(Products(), id, &Product::id);
  return found == Products().end() ? nullptr : &*found;
}

std::vector<Purchase> AppStore::Purchases() {
  std::vector<Purchase> purchases;
  const json list = json::parse(PhoneMemory().GetString(kPurchases, "[]"), nullptr, false);
  if (!list.is_array()) return purchases;
  for (const json& purchase : list) purchases.push_back({purchase.at(0), purchase.at(1), purchase.at(2)});
  return purchases;
}

std::optional<Purchase> AppStore::Consume(std::string_view token) {
  std::vector<Purchase> purchases = Purchases();
  const auto found = std::ranges::find(purchases, token, &Purchase::token);
  if (found == purchases.end()) return {};
  const Purchase consumed = *found;
  purchases.erase(found);
  return Remember(purchases) ? std::optional(consumed) : std::nullopt;
}

PhoneService<Product, Payment>& AppStore::Payments() {
  static PhoneService<Product, Payment> service(&PayIfUnseen);
  return service;
}

void AppStore::Buy(std::string_view productId, std::function<void(Payment)> answer) {
  const Product* product = FindProduct(productId);
  if (!product) return InLaterFrame([answer] { answer(Payment::FAILED); });
  if (IsOwned(productId)) {
    return InLaterFrame([answer] { answer(Payment::ALREADY_OWNED); });
  }
  Payments().Ask(*product, [product, answer](Payment payment) {
    const bool isPaid = payment == Payment::BOUGHT || payment == Payment::UNREADABLE;
    if (isPaid && IsOwned(product->id)) return answer(Payment::ALREADY_OWNED);  // he was asked twice
    answer(isPaid && !Sell(*product) ? Payment::FAILED : payment);
  });
  if (!Window::IsOpen()) return;
  Dialogs().Ask({.title = product->title,
                 .message = PhoneText(kPay, "$" + product->dollars, fmt::format("${:.2f}", StoreAccount::Dollars())),
                 .positive = PhoneText(kBuy),
                 .negative = PhoneText(kCancel),
                 .isCancellable = true},
                [](DialogButton button) {
                  Payments().AnswerNext(button == DialogButton::POSITIVE ? Payment::BOUGHT : Payment::CANCELLED);
                });
}
