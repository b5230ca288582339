#include "Legacy/Scripts/Scenes/DebugButtons.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Scenes/ChangeScene.h"
#include "Legacy/Scripts/Units/NPC.h"

namespace Corvalenta::Legacy
{
COMPONENT(DebugButtons, Component, _debugMenu, _toggleButton, _gemsButton, _nextPropButton, _nextCharacterButton,
          _petButton, _resetSceneButton)

namespace
{
constexpr int Gems = 100;
}

void DebugButtons::OnCreated()
{
    GetNode().SetActive(Engine::Current().Options().HasDeveloperTools);
    _debugMenu->SetActive(false);
    _toggleButton->Clicked.Subscribe(this, &DebugButtons::ToggleDebugMenu);

    const auto on = [this](const Ref<Button>& button, void (*action)(Manager& manager))
    { button->Clicked.Subscribe(this, [action] { action(*Manager::Instance()); }); };
    on(_gemsButton, [](Manager& manager) { manager.AddGems(Gems); });
    on(_nextPropButton, [](Manager& manager) { manager.GetCharacterVisuals().SetNextProp(); });
    on(_nextCharacterButton, [](Manager& manager) { manager.GetCharacterVisuals().SetNextCharacter(); });
    on(_petButton, [](Manager& manager) { manager.AddPet(manager.GetPetReward()); });
    _resetSceneButton->Clicked.Subscribe(this, [this] { GetNode().GetOrAdd<ChangeScene>().ResetScene(); });
}

void DebugButtons::ToggleDebugMenu()
{
    _debugMenu->SetActive(!_debugMenu->IsSelfActive());
}
}
