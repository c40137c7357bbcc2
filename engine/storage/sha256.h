#pragma once
#include <memory>
#include <string>
#include <string_view>

struct evp_md_ctx_st;

/// Tells whether a file is the one that was meant. The bytes may come piece by piece.
class Sha256 {
 public:
  Sha256();
  void Add(std::string_view bytes);
  /// 64 lower-case hexadecimal digits. Nothing can be added after it.
  std::string Finish();

 private:
  std::unique_ptr<evp_md_ctx_st, void (*)(evp_md_ctx_st*)> m_context;
};
/// The same for what is there at once.
std::string Sha256Of(std::string_view bytes);
