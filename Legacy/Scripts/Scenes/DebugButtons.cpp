/*
 * Connects the buttons of a developer menu to their actions, all of it once in OnCreated. Buttons
 * that change the game act on the Manager, those that change scenes go through a ChangeScene on
 * the same node, and those without a function are passed to Refuse.
 */
#include "Legacy/Scripts/Scenes/DebugButtons.h"

#include "Engine/Core/Log.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/Text.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Prototypes/Prototype.h"
#include "Legacy/Scripts/Scenes/ChangeScene.h"
#include "Legacy/Scripts/Units/NPC.h"

namespace Corvalenta::Legacy
{
COMPONENT(DebugButtons, Component, _debugMenu, _toggleButton, _gemsButton, _nextPropButton, _nextCharacterButton,
          _petButton, _resetSceneButton, _backButton, _sceneInput, _loadSceneButton, _resetProgressButton,
          _deleteSavesButton)

namespace
{
constexpr int Gems = 100;
}

void DebugButtons::OnCreated()
{
    // Only the node's visibility depends on the option; the buttons are connected either way.
    GetNode().SetActive(Engine::Current().Options().HasDeveloperTools);
    _debugMenu->SetActive(false);
    _toggleButton->Clicked.Subscribe(this, &DebugButtons::ToggleDebugMenu);

    // The manager is looked up at each click rather than here, so it need not exist yet when the
    // menu is created. Actions are plain function pointers, so the lambdas passed to this helper
    // cannot capture anything.
    const auto on = [this](const Ref<Button>& button, void (*action)(Manager& manager))
    { button->Clicked.Subscribe(this, [action] { action(*Manager::Instance()); }); };
    on(_gemsButton, [](Manager& manager) { manager.AddGems(Gems); });
    on(_nextPropButton, [](Manager& manager) { manager.GetCharacterVisuals().SetNextProp(); });
    on(_nextCharacterButton, [](Manager& manager) { manager.GetCharacterVisuals().SetNextCharacter(); });
    on(_petButton, [](Manager& manager) { manager.AddPet(manager.GetPetReward()); });

    // The lambdas below keep this reference, so the component must stay on the node as long as the
    // buttons can be clicked.
    ChangeScene& scenes = GetNode().GetOrAdd<ChangeScene>();
    _resetSceneButton->Clicked.Subscribe(&scenes, &ChangeScene::ResetScene);
    _backButton->Clicked.Subscribe(this,
                                   [this, &scenes]
                                   {
                                       // The manager would otherwise stay when the application starts.
                                       OnSceneEnding(*this, &Manager::End);
                                       // Requested after the callback is registered, so that the
                                       // callback is in place when this scene ends.
                                       scenes.LoadSceneByName("Start");
                                   });
    _loadSceneButton->Clicked.Subscribe(this, [this, &scenes] { scenes.LoadSceneByName(_sceneInput->Value()); });
    Refuse(_resetProgressButton);
    Refuse(_deleteSavesButton);
}

void DebugButtons::Refuse(const Ref<Button>& button)
{
    // Each button passed here needs a Text below it, both for the message and for the name in the
    // log.
    Text& label = *button->GetNode().GetBelow<Text>(Search::All);
    // The label is read now, because the first click replaces it with "Not supported"; later
    // clicks still log the button's own name.
    button->Clicked.Subscribe(this,
                              [&label, action = label.Value()]
                              {
                                  LogError("\"{}\" is not supported", action);
                                  label.Set("Not supported");
                              });
}

void DebugButtons::ToggleDebugMenu()
{
    _debugMenu->SetActive(!_debugMenu->IsSelfActive());
}
}
