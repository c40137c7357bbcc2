#include "engine/render/debug_gui.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include "engine/render/debug_gui_frame.h"
#include "engine/render/debug_skin.h"
#include "engine/render/picture.h"
#include "engine/render/screen.h"

namespace {

std::shared_ptr<const DebugSkin> s_worn;

const DebugSkin& Skin() {
  static const DebugSkin kUsual;
  return s_worn ? *s_worn : kUsual;
}

ImVec4 Shade(const Color& color) { return {color.r, color.g, color.b, color.a}; }
ImU32 Ink(const Color& color) { return ImGui::ColorConvertFloat4ToU32(Shade(color)); }

ImVec2 Corner() {
  const auto& groups = DebugGuiFrame::Groups();
  return groups.empty() ? ImVec2(0, 0) : groups.back();
}

/// The place of a widget on the screen.
struct Area {
  ImVec2 low, high;

  explicit Area(const DebugGui::Rect& rect)
      : low(Corner().x + rect.x, Corner().y + rect.y),
        high(low.x + std::max(rect.width, 1.0f), low.y + std::max(rect.height, 1.0f)) {}
  ImVec2 Size() const { return {high.x - low.x, high.y - low.y}; }
};

/// Widgets are told apart by their place in their group, so that one text may stand on several.
class Widget {
 public:
  explicit Widget(const DebugGui::Rect& rect) : area(rect) {
    DebugGuiFrame::Cover(area.low, area.high);
    ImGui::PushID(static_cast<int>(rect.x));
    ImGui::PushID(static_cast<int>(rect.y));
    ImGui::SetCursorScreenPos(area.low);
    ImGui::SetNextItemWidth(area.Size().x);
    const float padding = std::max((area.Size().y - ImGui::GetFontSize()) / 2, 0.0f);
    ImGui::PushStyleVar(ImGuiStyleVar_FramePadding, {6, padding});
  }
  ~Widget() {
    ImGui::PopStyleVar();
    ImGui::PopID();
    ImGui::PopID();
  }
  Widget(const Widget&) = delete;
  Widget& operator=(const Widget&) = delete;

  const Area area;
};

/// Breaks lines at the area's width; `middle` 0 begins at its top left, 0.5 centres.
void DrawText(const Area& area, std::string_view text, ImVec2 middle) {
  if (text.empty()) return;  // the library takes no empty text without letters behind it
  const char* end = text.data() + text.size();
  const ImVec2 room = area.Size();
  const ImVec2 size = ImGui::CalcTextSize(text.data(), end, false, room.x);
  const ImVec2 at(area.low.x + std::max((room.x - size.x) * middle.x, 0.0f),
                  area.low.y + std::max((room.y - size.y) * middle.y, 0.0f));
  const ImVec4 clip(area.low.x, area.low.y, area.high.x, area.high.y);
  ImGui::GetWindowDrawList()->AddText(nullptr, 0, at, Ink(Skin().text), text.data(), end, room.x, &clip);
}

}  // namespace

DebugScreen::DebugScreen() { DebugGuiFrame::AddScreen(this); }
DebugScreen::~DebugScreen() { DebugGuiFrame::RemoveScreen(this); }

void DebugGui::Wear(std::shared_ptr<const DebugSkin> skin) { s_worn = std::move(skin); }

void DebugGui::Box(const Rect& rect, std::string_view text) {
  const Area area(rect);
  ImGui::GetWindowDrawList()->AddRectFilled(area.low, area.high, Ink(Skin().panel), 3);
  DrawText(area, text, {0.5f, 0});
}

void DebugGui::Label(const Rect& rect, std::string_view text) { DrawText(Area(rect), text, {0, 0}); }
void DebugGui::Heading(const Rect& rect, std::string_view text) { DrawText(Area(rect), text, {0.5f, 0}); }

bool DebugGui::Button(const Rect& rect, std::string_view text) {
  const Widget widget(rect);
  const bool released = ImGui::InvisibleButton("button", widget.area.Size());
  const bool held = ImGui::IsItemActive();
  const ImU32 color = held ? Ink(Skin().pressed) : ImGui::IsItemHovered() ? Ink(Skin().hovered) : Ink(Skin().button);
  ImGui::GetWindowDrawList()->AddRectFilled(widget.area.low, widget.area.high, color, 3);
  DrawText(widget.area, text, {0.5f, 0.5f});
  return released;
}

std::string DebugGui::TextField(const Rect& rect, std::string_view text,
                                std::function<std::string(std::string_view written)> tidy) {
  const Widget widget(rect);
  const auto correct = [](ImGuiInputTextCallbackData* data) {
    const std::string_view written(data->Buf, static_cast<size_t>(data->BufTextLen));
    const std::string tidied = (*static_cast<decltype(&tidy)>(data->UserData))(written);
    if (tidied == written) return 0;
    data->DeleteChars(0, data->BufTextLen);
    data->InsertChars(0, tidied.c_str());
    return 0;
  };
  std::string changed(text);
  ImGui::InputText("##text", &changed, tidy ? ImGuiInputTextFlags_CallbackAlways : 0, correct, &tidy);
  return changed;
}

float DebugGui::Slider(const Rect& rect, float value, float low, float high) {
  const Widget widget(rect);
  ImGui::PushStyleColor(ImGuiCol_FrameBg, Shade(Skin().button));
  ImGui::PushStyleColor(ImGuiCol_FrameBgHovered, Shade(Skin().hovered));
  ImGui::PushStyleColor(ImGuiCol_SliderGrab, Shade(Skin().pressed));
  ImGui::SliderFloat("##slider", &value, low, high, "");
  ImGui::PopStyleColor(3);
  return value;
}

bool DebugGui::Toggle(const Rect& rect, bool value, std::string_view text) {
  const Widget widget(rect);
  if (ImGui::InvisibleButton("toggle", widget.area.Size())) value = !value;
  const float side = std::min(rect.height, 16.0f);
  const ImVec2 low = widget.area.low;
  ImDrawList* list = ImGui::GetWindowDrawList();
  list->AddRectFilled(low, {low.x + side, low.y + side},
                      ImGui::IsItemHovered() ? Ink(Skin().hovered) : Ink(Skin().button), 2);
  if (value) list->AddRectFilled({low.x + 4, low.y + 4}, {low.x + side - 4, low.y + side - 4}, Ink(Skin().pressed));
  DrawText(Area({rect.x + side + 6, rect.y, rect.width - side - 6, rect.height}), text, {0, 0});
  return value;
}

void DebugGui::Picture(const Rect& rect, const std::shared_ptr<Texture>& texture, const Color& color,
                       const Rect& source) {
  if (!texture) return;
  const Area area(rect);
  const glm::vec4 tint = color.Numbers();
  ImGui::GetWindowDrawList()->AddImage(DebugGuiFrame::Keep(texture), area.low, area.high,
                                       {source.x, source.y + source.height}, {source.x + source.width, source.y},
                                       ImGui::ColorConvertFloat4ToU32({tint.r, tint.g, tint.b, tint.a}));
}

void DebugGui::BeginGroup(const Rect& rect) {
  const Area area(rect);
  ImGui::PushClipRect(area.low, area.high, true);
  ImGui::PushID(static_cast<int>(rect.x) * 10007 + static_cast<int>(rect.y));
  DebugGuiFrame::Groups().push_back(area.low);
}

void DebugGui::EndGroup() {
  DebugGuiFrame::Groups().pop_back();
  ImGui::PopID();
  ImGui::PopClipRect();
}

glm::vec2 DebugGui::BeginScroll(const Rect& rect, const glm::vec2& scrolled, const glm::vec2& contentSize) {
  const Area area(rect);
  DebugGuiFrame::Cover(area.low, area.high);
  ImGui::SetCursorScreenPos(area.low);
  ImGui::SetNextWindowContentSize({contentSize.x, contentSize.y});
  ImGui::PushID(static_cast<int>(rect.x));
  ImGui::BeginChild(static_cast<ImGuiID>(rect.y + 1), area.Size(), false, ImGuiWindowFlags_HorizontalScrollbar);
  const glm::vec2 now(ImGui::GetScrollX(), ImGui::GetScrollY());
  // A caller that changes the value scrolls; one that gives back what it got leaves it to the user.
  static std::map<ImGuiID, glm::vec2> given;
  glm::vec2& last = given[ImGui::GetID("scroll")];
  if (scrolled != last) {
    ImGui::SetScrollX(scrolled.x);
    ImGui::SetScrollY(scrolled.y);
  }
  last = scrolled != last ? scrolled : now;
  DebugGuiFrame::Groups().push_back({area.low.x - now.x, area.low.y - now.y});
  return last;
}

void DebugGui::EndScroll() {
  DebugGuiFrame::Groups().pop_back();
  ImGui::EndChild();
  ImGui::PopID();
}

bool DebugGui::IsAt(const glm::vec2& point) {
  return DebugGuiFrame::IsCovered({point.x, static_cast<float>(Screen::Height()) - point.y});
}
