#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownVisit.h"

#include <memory>

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::Application
{
class ICharacterVisuals;
class ISoundsController;
class PlayerCharacterVisuals;
}

namespace Corvalenta::RaraDuvavad
{
class BuilderModeCharacter;
class BuilderModeTown;
class TownPlacement;
class TownTutorial;

// The stages of a visit. Nothing reacts to the first two and the last.
enum class BuilderModeState
{
    SetupComplete = 0,
    FirstTutorial = 1,
    FocussedBuildingOver = 2, // the guide begins his last lines, and the shell's buttons may return
    BuildPhaseCompleteCelebration = 3,
    BuildPhaseOver = 4,
    EditModeOver = 5
};

// The town's scene as the controller uses it: `Setup`, then building and editing, or editing alone.
class BuilderModeEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    BuilderModeCharacter& Guide() const;
    Application::ICharacterVisuals& CharacterVisuals() const;

    // Shows the saved town. If it has no house yet, but wood for one, the guide explains how to build.
    void Setup(std::shared_ptr<TownVisit> visit, Application::ISoundsController& sounds);
    // Waits until taps have left too little wood for another house. Then the town celebrates.
    void StartBuildingPhase();
    void StartEditingPhase();
    Task<> EndEditingPhase(CancellationToken ct);

    // Raised with each state at most once in a visit.
    Event<BuilderModeState> CurrentState;

private:
    Task<> RunBuildingPhase();
    // Every house gives coins, one after the other. That takes one second for any number of houses.
    Task<> ShowerCoins();

    Ref<BuilderModeTown> _town;
    Ref<TownPlacement> _placement;
    Ref<TownTutorial> _tutorial;
    Ref<Application::PlayerCharacterVisuals> _playerCharacter;
    Ref<Animator> _transitionAnimator;
    Template<Node> _coinEffect;
    Asset<AudioClip> _coinSound;
    Asset<AudioClip> _celebrationSound;
    std::shared_ptr<TownVisit> _visit;
    Application::ISoundsController* _sounds = nullptr;
};
}
