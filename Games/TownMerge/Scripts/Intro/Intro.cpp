/*
 * Plays the intro as coroutines that speak, wait and animate. CheckTutorialStep starts the one
 * that the engine's TutorialStep asks for; the first story raises that number and calls it again,
 * which leads on to the tornado, and the tornado story ends by reporting the intro as complete.
 * Script and player meet in two places: AllowBuilding sets the flag that stops taps, and the waits
 * look at the board's house count again and again until enough houses stand.
 */
#include "Games/TownMerge/Scripts/Intro/Intro.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UITweens.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"
#include "Games/TownMerge/Scripts/Intro/TapToBuild.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"

#include <fmt/format.h>
#include <limits>

namespace Corvalenta::TownMerge
{
namespace
{
constexpr int HouseGoal = 30;
constexpr int VideoStep = 10;
constexpr double SecondsBetweenLooks = 0.25;
}

COMPONENT(Intro, Component, _character1, _tapHereIndicator, _tornadoParent, _tornadoCamera)

void Intro::CheckTutorialStep()
{
    GetUI().ShowBaseUI(false);
    switch (GetEngine().TutorialStep)
    {
    case 0:
        return IntroStepOne().Forget();
    case 1:
        return IntroStepTwo().Forget();
    case VideoStep:
        return UAVideoStep().Forget();
    default:
        return;
    }
}

Task<> Intro::IntroStepOne()
{
    co_await Welcome();
    co_await WaitForHouseBlockCount(1);
    // The indicator is switched off when the shrinking ends, not before, or the tween would not be
    // seen.
    ScaleTo(*_tapHereIndicator, 0, 0.5).OnDone([this] { _tapHereIndicator->SetActive(false); });
    co_await Delay(1);
    Services().IsInFocusMode.Set(false);
    co_await WaitForHouseBlockCount(2);
    co_await Say("That's it! Tap to build more!", 1);
    // Runs beside CheerOn instead of before it. Both finish by themselves once HouseGoal is
    // reached.
    UpdateIntroCounterText().Forget();
    co_await CheerOn();
    Services().IsInFocusMode.Set(true);
    co_await Delay(1);
    // Must come before the check, which reads the step: with the old number the first story would
    // start again.
    ++GetEngine().TutorialStep;
    CheckTutorialStep();
}

Task<> Intro::Welcome()
{
    Services().IsInFocusMode.Set(true);
    AllowBuilding(false);
    _tapHereIndicator->SetActive(false);
    _tornadoParent->SetActive(false);
    _character1->ShowCloseUp(true);
    _character1->AnimationHappyWave(true);
    co_await Delay(0.3);
    co_await Say("Hello chief!", 1.5);
    co_await Say("We're finally ready to build our home!", 1);
    _character1->ShowCloseUp(false);
    co_await Delay(1);
    AllowBuilding(true);
    _tapHereIndicator->SetActive(true);
    co_await Delay(1);
    _character1->AnimationHappyWave(false);
    _character1->AnimationLookAtCamera(true);
    // Calls the character directly instead of the helper, so there is no pause and the hint stays
    // up while the script waits for the first house.
    _character1->Say("Just tap anywhere to deploy buildings!");
}

Task<> Intro::CheerOn()
{
    co_await WaitForHouseBlockCount(6);
    _character1->Say("It's starting to look nice! Keep building!");
    // The praise stays for two seconds, or less for a quick player. If the twelfth house stands
    // after one second, this wait ends early and the next one returns at once, so the lines keep
    // up with the building.
    co_await WaitForSecondsOrHouseBlockCount(2, 12);
    _character1->HideSpeechBubble();
    co_await WaitForHouseBlockCount(12);
    _character1->Say("Oooh! You have real vision there!");
    _character1->AnimationHappyWave(true);
    co_await WaitForSecondsOrHouseBlockCount(3, 20);
    _character1->AnimationHappyWave(false);
    co_await WaitForHouseBlockCount(20);
    _character1->Say("It has everything I could have ever dreamed of!");
    co_await WaitForSecondsOrHouseBlockCount(3, 25);
    _character1->HideSpeechBubble();
    co_await WaitForHouseBlockCount(25);
    _character1->AnimationHappyWave(true);
    _character1->Say("I can't wait for us all to move in!");
    co_await WaitForSecondsOrHouseBlockCount(3.5, HouseGoal);
    _character1->AnimationHappyWave(false);
    _character1->HideSpeechBubble();
    co_await WaitForHouseBlockCount(HouseGoal);
}

Task<> Intro::UpdateIntroCounterText()
{
    const Ref<Text> counter = GetUI().IntroBuildCounter();
    // Kept in a variable because the goal can be reached within the two seconds of this fade. It
    // is killed below so that it does not pull against the fade out.
    Tween fadeIn = FadeTo(counter->GetNode(), 1, 2);
    while (GetBoard().HouseCount() < HouseGoal)
    {
        counter->Set(fmt::format("{}/{} Build", GetBoard().HouseCount(), HouseGoal));
        co_await Delay(SecondsBetweenLooks);
    }
    fadeIn.Kill();
    FadeTo(counter->GetNode(), 0, 1);
}

Task<> Intro::IntroStepTwo()
{
    _tornadoParent->SetActive(false);
    // Nothing later in this step allows building again, so the town stays as it is while the
    // tornado comes.
    AllowBuilding(false);
    _character1->ShowCloseUp(true);
    co_await Say("Hey, what's up with the wind?", 0.2);
    _character1->AnimationShivering(true);
    co_await Delay(1.8);
    _character1->ShowCloseUp(false);
    co_await Delay(1);
    ShowTornado();
    co_await Say("Is it a...", 1);
    co_await Say("Tornado!?", 1);
    // The tornado's camera stays on for four seconds, the two delays before it is switched off.
    _tornadoCamera->SetActive(true);
    co_await Delay(2);
    _character1->HideSpeechBubble();
    co_await Delay(2);
    _tornadoCamera->SetActive(false);
    co_await Delay(3);
    co_await Say("OH NOOO!!!", 3.2);
    _character1->HideSpeechBubble();
    co_await Delay(3);
    LogInfo("Intro complete");
    Services().UserInput.IntroComplete();
}

Task<> Intro::UAVideoStep()
{
    // The tornado is started first although the settler notices it only after 0.3 + 3 + 3 + 3 + 6
    // = 15.3 seconds. The delays are the only link between her lines and what is seen, so changing
    // one shifts all that follow.
    ShowTornado();
    co_await Delay(0.3);
    _character1->AnimationHappyWave(true);
    _character1->AnimationLookAtCamera(true);
    co_await Say("Tap where you want to build!", 3);
    co_await Say("Let's make a nice city!", 3);
    _character1->AnimationHappyWave(false);
    co_await Say("It's looking wonderful!", 3);
    _character1->HideSpeechBubble();
    co_await Delay(6);
    _character1->AnimationShivering(true);
    co_await Say("Hey, is that a tornado?", 3);
    co_await Say("OH NOOO!!!", 4);
    _character1->HideSpeechBubble();
}

Task<> Intro::Say(const char* text, double seconds)
{
    _character1->Say(text);
    co_await Delay(seconds);
}

Task<> Intro::WaitForHouseBlockCount(int blockCount)
{
    // With an infinite limit the time test never fails, so the house count alone ends the wait.
    return WaitForSecondsOrHouseBlockCount(std::numeric_limits<double>::infinity(), blockCount);
}

Task<> Intro::WaitForSecondsOrHouseBlockCount(double seconds, int blockCount)
{
    // Time is added up in steps of a quarter second, not read from a clock: 3.5 seconds are 14
    // looks. If enough houses stand already, the loop is skipped and the wait takes no time.
    for (double waited = 0; waited < seconds && GetBoard().HouseCount() < blockCount; waited += SecondsBetweenLooks)
    {
        co_await Delay(SecondsBetweenLooks);
    }
}

void Intro::AllowBuilding(bool isAllowed)
{
    // BoardTouch reads this flag when a finger comes down, to show the cursor, and when it lifts,
    // to build.
    GetEngine().GetTapToBuild()->PreventTapToBuild = !isAllowed;
}

void Intro::ShowTornado()
{
    _tornadoParent->SetActive(true);
    Play(Effect::Storm, _tornadoParent->Position());
}
}
