#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

// A name as a number, so that comparing and looking up costs nothing. A text in quotes becomes one while compiling;
// any other text is looked up, so keep what you use often.
//   static constexpr NameId kIdle = "Idle";
class NameId {
 public:
  constexpr NameId() = default;
  template <size_t N>
  constexpr NameId(const char (&literal)[N]) : _number(NumberOf({literal, N - 1})), _text(literal) {}
  template <class T>
  requires(std::is_convertible_v<const T&, std::string_view> && !std::is_array_v<T>) NameId(const T& text)
      : NameId(Known(text)) {}

  constexpr uint32_t Number() const { return _number; }
  std::string_view Text() const { return _text; }  // for messages
  constexpr explicit operator bool() const { return _number; }
  constexpr bool operator==(const NameId& other) const { return _number == other._number; }

 private:
  constexpr NameId(uint32_t number, const char* text) : _number(number), _text(text) {}
  static NameId Known(std::string_view text);
  static constexpr uint32_t NumberOf(std::string_view text) {
    if (text.empty()) return 0;
    uint32_t number = 2166136261u;
    for (const char letter : text) number = (number ^ uint8_t(letter)) * 16777619u;
    return number;
  }

  uint32_t _number = 0;
  const char* _text = "";
};

}  // namespace engine
