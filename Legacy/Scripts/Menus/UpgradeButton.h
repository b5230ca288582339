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
// Shows what an upgrade gives and costs. It can be pressed when there is enough of everything.
class UpgradeButton final : public Component
{
public:
    struct Requirement
    {
        float Amount = 0; // 0: nothing of it is needed
        bool IsEnough = false;
    };

    struct DataToken
    {
        float CurrentValue = 0;
        float UpgradedValue = 0;
        std::vector<Requirement> RequiredResources; // for each text one
    };

    static Requirement CheckResource(float required, float current) { return {required, required <= current}; }

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override { _token.RequiredResources.resize(_requiredResourcesIndex.size()); }

    Corvalenta::Button& GetButton() const { return *_button; }
    // To be filled for `UpdateValues`.
    DataToken& Token() { return _token; }
    void UpdateValues(const DataToken& updatedData);

private:
    Color _resourceOkColor = Color::White;
    Color _insufficientColor{1, 0, 0, 1};
    Ref<Button> _button;
    Ref<Text> _valueName;
    Ref<Text> _currentValue;
    Ref<Text> _upgradedValue;
    std::string _valueStringFormat = "{:.0f}";
    std::vector<Ref<Text>> _requiredResourcesIndex;
    std::string _resourceStringFormat = "{:.0f}";

    DataToken _token;
};
}
