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
// The values of one key, which may have one of each type at the same time.
struct RemoteConfigValues
{
    std::optional<std::string> Text;
    std::optional<double> Number;
    std::optional<bool> Flag;

    bool IsEmpty() const { return !Text && !Number && !Flag; }
};

// Values that a developer has entered on this device. Only the developers' page shows them; the game does not read
// them.
class RemoteConfigOverrides
{
public:
    explicit RemoteConfigOverrides(Preferences& preferences) : _preferences(preferences) {}

    std::set<std::string> GetAllKeys() const;
    RemoteConfigValues GetValues(const std::string& key) const;
    // Types that are not set in `values` keep their saved value.
    void SetValues(const std::string& key, const RemoteConfigValues& values);
    void RemoveValues(const std::string& key);

private:
    Preferences& _preferences;
};
}
