/*
 * Drives the guide's spoken tutorial and the animation flags of his model. The tutorial is one
 * chain of coroutines: greeting, building, a wait until placement leaves its tap mode, then
 * dragging. Progress is read from the town's block count and from the placement component, so the
 * player's own actions move the script on. Meanwhile the shared visit state tells the screen when
 * to hide the build and edit controls.
 */
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownTutorial.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeTown.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownPlacement.h"

#include <limits>

namespace Corvalenta::RaraDuvavad
{
namespace
{
// As a time limit this leaves the house count as the only way out of the wait, since no sum of
// delays reaches infinity.
constexpr double Endless = std::numeric_limits<double>::infinity();
constexpr double SecondsBetweenChecks = 0.25;
}

COMPONENT(BuilderModeCharacter, Component, _speechBubbleAnchor, _animator, _closeUpCamera)
COMPONENT(TownTutorial, Component, _guideCharacter, _tapHereIndicator, _town, _placement)

void BuilderModeCharacter::AnimationHappyWave(bool isEnabled)
{
    _animator->SetFlag("HappyWave", isEnabled);
}

void BuilderModeCharacter::AnimationLookAtCamera(bool isEnabled)
{
    _animator->SetFlag("LookAtCamera", isEnabled);
}

void BuilderModeCharacter::AnimationSwimming(bool isEnabled)
{
    _animator->SetFlag("Swimming", isEnabled);
}

void BuilderModeCharacter::AnimationCold(bool isEnabled)
{
    _animator->SetFlag("Cold", isEnabled);
}

void BuilderModeCharacter::AnimationJump()
{
    _animator->SetTrigger("Jump");
}

void BuilderModeCharacter::AssignAnimator(Animator& animator)
{
    _animator = animator;
}

void BuilderModeCharacter::ScaleDown()
{
    // Scales the animator's node rather than the guide's own, so the guide's node keeps its size.
    ScaleTo(_animator->GetNode(), 0, 1).Delayed(0.2);
}

Task<> TownTutorial::Run(std::shared_ptr<TownVisit> visit, CancellationToken ct)
{
    visit->ShowBuildUI.Set(false);
    co_await Greet(ct);
    visit->ShowBuildUI.Set(true);
    co_await TeachBuilding(ct);
    // The tutorial does not end the building phase itself. It polls until something else calls
    // `StartEditing`, however long that takes.
    co_await WaitUntil([this] { return !_placement->IsInTapToBuildMode(); });
    visit->ShowEditUI.Set(false);
    co_await TeachDragging(ct);
    visit->ShowEditUI.Set(true);
}

Task<> TownTutorial::Greet(CancellationToken ct)
{
    Guide().GetNode().SetActive(true);
    // Taps stay blocked through the five delays up to the release below, 1.3 + 1 + 1.5 + 1 + 1 =
    // 5.8 seconds. The indicator is hidden for the same span, so it never invites a tap that would
    // be ignored.
    _placement->SetPreventTapToBuild(true);
    _tapHereIndicator->SetActive(false);
    co_await Delay(1.3);
    Guide().ShowCloseUp(true);
    Guide().AnimationHappyWave(true);
    co_await Delay(1);
    Guide().Say("Hello chief!");
    co_await Delay(1.5);
    Guide().Say("We're finally ready to build our home!");
    co_await Delay(1);
    Guide().ShowCloseUp(false);
    co_await Delay(1);
    _placement->SetPreventTapToBuild(false);
    _tapHereIndicator->SetActive(true);
    co_await Delay(1);
    Guide().AnimationHappyWave(false);
    Guide().AnimationLookAtCamera(true);
    Guide().Say("Just tap anywhere to deploy buildings!");
}

Task<> TownTutorial::TeachBuilding(CancellationToken ct)
{
    co_await WaitForHouses(1, Endless, ct);
    // Not awaited: the half-second shrink runs during the one-second delay that follows, and the
    // node is switched off only once it has finished.
    ScaleTo(*_tapHereIndicator, 0, 0.5).OnDone([this] { _tapHereIndicator->SetActive(false); });
    co_await Delay(1);
    co_await WaitForHouses(2, Endless, ct);
    Guide().Say("That's it! Tap to build more!");
    co_await Delay(1);
    co_await WaitForHouses(6, Endless, ct);
    Guide().Say("Oooh! You have real vision there!");
    // Keeps the last line up for two seconds, or less if the tenth house comes sooner. The endless
    // wait after it then holds the script until that house stands.
    co_await WaitForHouses(10, 2, ct);
    Guide().HideSpeechBubble();
    co_await WaitForHouses(10, Endless, ct);
    Guide().Say("Good Job! That's all the wood we have for now!");
    // Serves as a pause of three seconds for reading, which only a twentieth house would cut
    // short.
    co_await WaitForHouses(20, 3, ct);
    Guide().HideSpeechBubble();
}

Task<> TownTutorial::TeachDragging(CancellationToken ct)
{
    co_await Delay(1);
    FocussedBuildingOver.Raise();
    Guide().AnimationHappyWave(true);
    Guide().Say("You can drag the buildings to rearrange the town!");
    co_await Delay(3);
    Guide().Say("Let's go fetch more wood to expand our town!");
    co_await Delay(3);
    Guide().AnimationHappyWave(false);
    Guide().HideSpeechBubble();
    co_await Delay(1);
}

// Returns when the town has `count` houses or the time is up, without telling the caller which.
// The count is checked before the first delay, so a goal that is already met costs no time. With a
// limit of 2 it makes at most eight waits of 0.25 seconds.
Task<> TownTutorial::WaitForHouses(int count, double atMostSeconds, CancellationToken ct)
{
    for (double waited = 0; _town->BlockCount() < count && waited < atMostSeconds; waited += SecondsBetweenChecks)
    {
        co_await Delay(SecondsBetweenChecks);
    }
}
}
