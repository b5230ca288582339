/*
 * Puts the saved town into the scene and times the phases of a visit. `Setup` has to come first,
 * because it stores the visit and the sounds that the later phases use. The building phase places
 * nothing itself: it watches the wood in the shared visit, which the placement spends, and then
 * runs the celebration. Progress is reported outwards through `CurrentState`.
 */
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeEngine.h"

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisuals.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBlock.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBuildingData.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeTown.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownPlacement.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownTutorial.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

COMPONENT(BuilderModeEngine, Component, _town, _placement, _tutorial, _playerCharacter, _transitionAnimator,
          _coinEffect, _coinSound, _celebrationSound)

BuilderModeCharacter& BuilderModeEngine::Guide() const
{
    return _tutorial->Guide();
}

ICharacterVisuals& BuilderModeEngine::CharacterVisuals() const
{
    return *_playerCharacter;
}

void BuilderModeEngine::Setup(std::shared_ptr<TownVisit> visit, ISoundsController& sounds)
{
    _visit = std::move(visit);
    _sounds = &sounds;
    for (const BuilderModeBuildingData& building : _visit->Buildings)
    {
        // Start and cell are the same point, so a saved house does not drop from above as a thrown
        // one does.
        _town->CreateNewBlock(Vector3(building.Position), building.Position);
    }
    // Comes after the loop, because a house is dressed by its neighbours, and all of them have to
    // be in the town by then.
    _town->CheckHouseBlocks();
    _placement->Setup(_visit, sounds);
    _town->BuildNavmesh();
    _transitionAnimator->SetTrigger("Enter");
    // The guide teaches building, so he waits for a visit with enough wood for a house.
    const bool isToBeTaught = _visit->Buildings.IsEmpty() && _visit->CanAffordBuilding();
    _playerCharacter->GetNode().SetActive(!isToBeTaught);
    if (isToBeTaught)
    {
        CurrentState.Raise(BuilderModeState::FirstTutorial);
        // Subscribed before the tutorial runs, so that its event cannot be missed.
        _tutorial->FocussedBuildingOver.Subscribe(this, [this]
                                                  { CurrentState.Raise(BuilderModeState::FocussedBuildingOver); });
        _tutorial->Run(_visit, DestructionToken()).Forget();
    }
    // In a visit with the tutorial, `FirstTutorial` has been raised before this state, although
    // its number is higher.
    CurrentState.Raise(BuilderModeState::SetupComplete);
}

void BuilderModeEngine::StartBuildingPhase()
{
    RunBuildingPhase().Forget();
}

void BuilderModeEngine::StartEditingPhase()
{
    _placement->StartEditing();
}

Task<> BuilderModeEngine::EndEditingPhase(CancellationToken ct)
{
    _transitionAnimator->SetTrigger("Exit");
    co_await Delay(1);
    CurrentState.Raise(BuilderModeState::EditModeOver);
}

// Even without wood for a house, the celebration begins only after 3 + 0.5 seconds. The wood is
// polled ten times a second, and the coins are followed by 2 more seconds before the phase counts
// as over.
Task<> BuilderModeEngine::RunBuildingPhase()
{
    co_await Delay(3);
    while (_visit->CanAffordBuilding())
    {
        co_await Delay(0.1);
    }
    co_await Delay(0.5);
    CurrentState.Raise(BuilderModeState::BuildPhaseCompleteCelebration);
    _sounds->Play(_celebrationSound, 1, 1, ISoundsController::Source::FX2);
    co_await ShowerCoins();
    co_await Delay(2);
    CurrentState.Raise(BuilderModeState::BuildPhaseOver);
}

Task<> BuilderModeEngine::ShowerCoins()
{
    // The town only ever adds blocks, so each index below this count stays valid across the
    // frames.
    const int count = _town->BlockCount();
    int paid = 0;
    // An empty town skips the loop and does not wait out the second.
    for (float elapsed = 0; count > 0 && (paid < count || elapsed < 1); elapsed += DeltaTime())
    {
        // The first house pays at once, and the others are spread over the second. With 5 houses,
        // 1 is due at 0 seconds, 3 at 0.5 (2.5 rounded down, plus 1) and 5 at 0.85. The minimum
        // keeps a long frame from going past the last block.
        const int due = std::min(FloorToInt(elapsed * static_cast<float>(count)) + 1, count);
        // One sound for each frame, however many houses pay in it. Its pitch climbs with time, for
        // example to 1.25 after half a second.
        if (paid < due)
        {
            _sounds->Play(_coinSound, 1 + elapsed / 2);
        }
        for (; paid < due; ++paid)
        {
            BuilderModeBlock& block = *_town->Blocks()[paid];
            _coinEffect.Instantiate(nullptr, {block.GetNode().Position()});
            block.Cheer();
        }
        co_await NextFrame();
    }
}
}
