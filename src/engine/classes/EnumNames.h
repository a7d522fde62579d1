#pragma once
#include <array>
#include <span>
#include <string_view>
#include <utility>

namespace engine {

// The compiler's own text of a value holds its name: "... E V = Colour::Red; ...".
template <class E, E V>
constexpr std::string_view EnumText() {
  std::string_view text = __PRETTY_FUNCTION__;
  text = text.substr(text.find("V = ") + 4);
  text = text.substr(0, text.find_first_of(";]"));
  // A number without a name reads "(Colour)5".
  if (text.front() == '(' && !text.starts_with("(anonymous namespace)")) return {};
  return text.substr(text.rfind(':') + 1);
}

// Names by number; gaps are empty. Enumerations with values beyond this give their own kEnumEnd.
template <class E>
inline constexpr int kEnumEnd = 64;

template <class E>
std::span<const std::string_view> EnumNames() {
  static constexpr auto names = []<int... I>(std::integer_sequence<int, I...>) {
    return std::array<std::string_view, sizeof...(I)>{EnumText<E, E(I)>()...};
  }
  (std::make_integer_sequence<int, kEnumEnd<E>>());
  return names;
}

template <class E>
std::string_view NameOf(E value) {
  const auto names = EnumNames<E>();
  return size_t(value) < names.size() ? names[size_t(value)] : std::string_view();
}

template <class E>
bool EnumFrom(std::string_view text, E& value) {
  const auto names = EnumNames<E>();
  for (size_t i = 0; i < names.size(); ++i)
    if (!names[i].empty() && names[i] == text) {
      value = E(i);
      return true;
    }
  return false;
}

}  // namespace engine
