#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Legacy
{
// Shows the effect and the price of an upgrade. Can be pressed only if the player has enough of every resource. No game
// uses it at present.
class UpgradeButton final : public Component
{
public:
    struct Requirement
    {
        float Amount = 0; // 0 if the upgrade does not need this resource
        bool IsEnough = false;
    };

    struct DataToken
    {
        float CurrentValue = 0;
        float UpgradedValue = 0;
        std::vector<Requirement> RequiredResources; // one for each text in `_requiredResourcesIndex`
    };

    static Requirement CheckResource(float required, float current) { return {required, required <= current}; }

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override { _token.RequiredResources.resize(_requiredResourcesIndex.size()); }

    Corvalenta::Button& GetButton() const { return *_button; }
    // The caller changes these values and passes them to `UpdateValues`.
    DataToken& Token() { return _token; }
    void UpdateValues(const DataToken& updatedData);

private:
    Color _resourceOkColor = Color::White;
    Color _insufficientColor{1, 0, 0, 1};
    Ref<Button> _button;
    Ref<Text> _valueName; // set by content only
    Ref<Text> _currentValue;
    Ref<Text> _upgradedValue;
    std::string _valueStringFormat = "{:.0f}";
    std::vector<Ref<Text>> _requiredResourcesIndex;
    std::string _resourceStringFormat = "{:.0f}";

    DataToken _token;
};
}
