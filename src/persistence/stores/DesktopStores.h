#pragma once
#include <charconv>
#include <string>

#include "engine/content/Assets.h"
#include "engine/scene/Component.h"

// The desktop stores' services are not used. Their components stay so that a scene which has one still loads; each
// removes its own object. Ids and secrets come from settings, and are never logged.

class GogGalaxyManager : public engine::Component {
  COMPONENT(GogGalaxyManager, engine::Component)
  GogGalaxyManager();
  static GogGalaxyManager& Instance();
  static bool IsInitialized() { return Instance().isInitialized; }

  std::string clientID, clientSecret;  // GOG_CLIENT_ID, GOG_CLIENT_SECRET

 protected:
  void Wake() override { Host().Destroy(); }

 private:
  static inline engine::Ref<GogGalaxyManager> singleton;
  bool isInitialized = false;
};

// What the component and the data asset below both hold.
struct EOSConnection {
  enum class LoginCredentialType { AccountPortal, Developer };

  std::string m_ProductName = "MyApplication", m_ProductVersion = "1.0";
  std::string m_ProductId, m_SandboxId, m_DeploymentId, m_ClientId, m_ClientSecret;
  LoginCredentialType m_LoginCredentialType = LoginCredentialType::AccountPortal;
  std::string m_LoginCredentialId, m_LoginCredentialToken;
};

// Unused so far.
class EOSSDKComponent : public engine::Component, public EOSConnection {
  COMPONENT(EOSSDKComponent, engine::Component)
  static inline engine::Ref<engine::Referable> s_PlatformInterface;
  static inline engine::Ref<EOSSDKComponent> Instance;
  bool Ready = false;

 protected:
  void Wake() override { Host().Destroy(); }
};

class EOSConnectionInfoData : public engine::DataAsset, public EOSConnection {
  DESCRIBED(EOSConnectionInfoData, engine::DataAsset)
  EOSConnectionInfoData();  // from EOS_PRODUCT_ID, EOS_CLIENT_SECRET and so on
};

SUBCLASS(SteamConnectionChecker, engine::Component)  // Unused so far.

// Reads arguments of the form -name=value from the program's command line.
namespace EOSUtils {

std::string GetCommandLineArgValue(std::string_view argName);
bool HasCommandLineArg(std::string_view argName);
std::string GetBestValue(const std::string& fallbackValue, std::string_view argName);

template <class Enum>
requires std::is_enum_v<Enum> Enum GetBestValue(Enum fallbackValue, std::string_view argName) {
  const std::string text = GetBestValue(std::string(), argName);
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  const bool whole = error == std::errc() && end == text.data() + text.size();
  return whole && !engine::NameOf(Enum(number)).empty() ? Enum(number) : fallbackValue;
}

}  // namespace EOSUtils
