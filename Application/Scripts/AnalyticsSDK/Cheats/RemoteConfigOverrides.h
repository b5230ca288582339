#pragma once

#include <optional>
#include <set>
#include <string>

namespace Corvalenta
{
class Preferences;
}

namespace Corvalenta::Application
{
// One key may have a value of each type at once.
struct RemoteConfigValues
{
    std::optional<std::string> Text;
    std::optional<double> Number;
    std::optional<bool> Flag;

    bool IsEmpty() const { return !Text && !Number && !Flag; }
};

// Values that a developer keeps on this device. The page shows them; nobody else reads them.
class RemoteConfigOverrides
{
public:
    explicit RemoteConfigOverrides(Preferences& preferences) : _preferences(preferences) {}

    std::set<std::string> GetAllKeys() const;
    RemoteConfigValues GetValues(const std::string& key) const;
    // Those that are left out stay as they are.
    void SetValues(const std::string& key, const RemoteConfigValues& values);
    void RemoveValues(const std::string& key);

private:
    Preferences& _preferences;
};
}
