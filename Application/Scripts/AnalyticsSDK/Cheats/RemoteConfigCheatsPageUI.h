#pragma once

#include "Application/Scripts/AnalyticsSDK/Cheats/RemoteConfigCheatsRowUI.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Engine/Content/Template.h"

namespace Corvalenta
{
class Dropdown;
}

namespace Corvalenta::Application
{
class IRemoteConfigController;

// Lists the values that the remote configuration has, and lets developers enter others, which are kept on this device
// only.
class RemoteConfigCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const IRemoteConfigController& remoteConfig, Preferences& preferences);

private:
    void AddRow(const std::string& key, const RemoteConfigValues& fromService);
    void ShowInput();
    void Create();

    Ref<Node> _rows;
    Template<RemoteConfigCheatsRowUI> _rowTemplate;
    Ref<InputField> _keyInput;
    Ref<Dropdown> _typeDropdown;
    Ref<RemoteConfigCheatsInputs> _createdInputs;
    Ref<Button> _createButton;

    std::optional<RemoteConfigOverrides> _overrides;
};
}
