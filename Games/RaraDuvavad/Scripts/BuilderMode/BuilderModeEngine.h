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

enum class BuilderModeState
{
    SetupComplete = 0,
    FirstTutorial = 1,
    FocussedBuildingOver = 2,
    BuildPhaseCompleteCelebration = 3,
    BuildPhaseOver = 4,
    EditModeOver = 5
};

// The town's scene, as the flow sees it: `Setup`, then building and editing, or editing alone.
class BuilderModeEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    BuilderModeCharacter& Guide() const;
    Application::ICharacterVisuals& CharacterVisuals() const;

    // Shows the visit's town. The guide speaks before the first house.
    void Setup(std::shared_ptr<TownVisit> visit, Application::ISoundsController& sounds);
    // Taps build until the wood has run out; then the town celebrates.
    void StartBuildingPhase();
    void StartEditingPhase();
    Task<> EndEditingPhase(CancellationToken ct);

    // Each state is told at most once.
    Event<BuilderModeState> CurrentState;

private:
    Task<> RunBuildingPhase();
    // House after house, in one second however many there are.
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
