/*
 * Fills the desktop stores' ids from environment variables and reads options from the command
 * line. The two sources are separate: the constructors use Setting, while the EOSUtils functions
 * go through the program's arguments and fall back on what the caller passes.
 */
#include "persistence/stores/DesktopStores.h"

#include <cstdlib>

#include "core/util/Text.h"
#include "engine/app/Application.h"

DESCRIBE(GogGalaxyManager)
DESCRIBE(EOSSDKComponent, FIELDS(m_ProductName, m_ProductVersion, m_ProductId, m_SandboxId, m_DeploymentId, m_ClientId,
                                 m_ClientSecret, m_LoginCredentialType, m_LoginCredentialId, m_LoginCredentialToken))
DESCRIBE(EOSConnectionInfoData,
         FIELDS(m_ProductName, m_ProductVersion, m_ProductId, m_SandboxId, m_DeploymentId, m_ClientId, m_ClientSecret,
                m_LoginCredentialType, m_LoginCredentialId, m_LoginCredentialToken))

static std::string Setting(const char* name, const std::string& otherwise = "") {
  // The fallback serves only when the variable is missing; one that exists but is empty gives an
  // empty text.
  const char* value = std::getenv(name);
  return value ? value : otherwise;
}

GogGalaxyManager::GogGalaxyManager() : clientID(Setting("GOG_CLIENT_ID")), clientSecret(Setting("GOG_CLIENT_SECRET")) {}

GogGalaxyManager& GogGalaxyManager::Instance() {
  if (!singleton) singleton = engine::Object::Create("GogGalaxyManager").Add<GogGalaxyManager>();
  return *singleton;
}

EOSConnectionInfoData::EOSConnectionInfoData() {
  m_ProductName = "Quarrien";
  // Passes the member's own default back in, so the version stays 1.0 unless the variable exists.
  m_ProductVersion = Setting("EOS_PRODUCT_VERSION", m_ProductVersion);
  m_ProductId = Setting("EOS_PRODUCT_ID");
  m_SandboxId = Setting("EOS_SANDBOX_ID");
  m_DeploymentId = Setting("EOS_DEPLOYMENT_ID");
  m_ClientId = Setting("EOS_CLIENT_ID");
  m_ClientSecret = Setting("EOS_CLIENT_SECRET");
  m_LoginCredentialType = LoginCredentialType::Developer;
  m_LoginCredentialId = Setting("EOS_LOGIN_ID");
  m_LoginCredentialToken = Setting("EOS_LOGIN_TOKEN");
}

std::string EOSUtils::GetCommandLineArgValue(std::string_view argName) {
  for (const std::string& argument : engine::Application::Arguments()) {
    if (!argument.starts_with(argName)) continue;
    const size_t sign = argument.find('=');
    // The value ends at a second equals sign: -name=ab=cd gives "ab". Without a second sign the
    // length comes out huge, and substr stops at the end of the text.
    return sign == argument.npos ? "" : argument.substr(sign + 1, argument.find('=', sign + 1) - sign - 1);
  }
  return "";
}

bool EOSUtils::HasCommandLineArg(std::string_view argName) {
  // The whole argument has to equal argName, so -name=value does not count as -name.
  return std::ranges::count(engine::Application::Arguments(), argName);
}

std::string EOSUtils::GetBestValue(const std::string& fallbackValue, std::string_view argName) {
  constexpr const char* kBlanks = " \t\r\n";
  const std::string value = GetCommandLineArgValue(argName);
  // Checked before trimming, because a text of blanks alone has no first character to start from
  // and substr would throw. " 7 " passes and is trimmed to "7".
  if (IsBlank(value)) return fallbackValue;
  const size_t first = value.find_first_not_of(kBlanks);
  return value.substr(first, value.find_last_not_of(kBlanks) - first + 1);
}
