/*
 * Leads a new player through two scripted steps and later gives hints about houses.
 * `CheckTutorialStep` reads the step number from the engine and starts the matching coroutine.
 * Each of the two ends in `FinishStep`, which raises the number, saves, and calls
 * `CheckTutorialStep` again, so the steps chain themselves until the engine is no longer in the
 * tutorial. The coroutines learn what the player did by polling the board and the player's level
 * through `Until`. Hints wait for the end of the tutorial, because they share its text panel.
 */
#include "Games/TownMerge/Scripts/Tutorial/Tutorial.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Games/TownMerge/Scripts/Analytics/ITownMergeAnalyticsController.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"
#include "Games/TownMerge/Scripts/Characters/Worker.h"
#include "Games/TownMerge/Scripts/Rules/BoardTouch.h"
#include "Games/TownMerge/Scripts/Rules/Crates.h"
#include "Games/TownMerge/Scripts/Rules/Merger.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/SaveState/BoardSaver.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"

namespace Corvalenta::TownMerge
{
namespace
{
constexpr Vector3Int InTheSea{-3, 0, 0};
constexpr Vector3Int Ashore{-1, 1, 0};
constexpr int TilesOfFirstLevel = 9;
constexpr int LogsInCrate = 5;
constexpr double SecondsBetweenLooks = 0.25;

bool IsShownHouse(const TownMergeBlock& block)
{
    return block.House && block.IsShown();
}
}

COMPONENT(Tutorial, Component, _character1)

void Tutorial::CheckTutorialStep()
{
    TownMergeEngine& engine = GetEngine();
    // `exchange` sets the flag and returns its old value, so a second call while a step is running
    // doesn't start that step twice. Outside the tutorial the left side is false and the flag
    // stays untouched.
    if (engine.IsInTutorial() && !std::exchange(_tutorialActive, true))
    {
        // Step 0 plays without the base UI and the container slots, and step 1 brings both.
        const bool hasLand = engine.TutorialStep == 1;
        engine.GetCrates().ShowContainerSlots(hasLand);
        GetUI().ShowBaseUI(hasLand);
        (hasLand ? TutorialStepTwo() : TutorialStepOne()).Forget();
    }

    engine.GetMerger().IsAdBubbleAllowed = !engine.IsInTutorial();
    if (engine.IsInTutorial())
    {
        engine.GetWorker()->HomeBlock().GetNode().SetActive(false);
    }
    else
    {
        // The swimmer may be gone by now, since `MoveIn` removes his block just before the last
        // step finishes. If the scene starts with the tutorial already done, he is still there and
        // has to be hidden.
        if (_character1)
        {
            _character1->MyBlock->GetNode().SetActive(false);
        }
        engine.GetWorker()->FlyIn();
        Services().IsWorkerAllowed.Set(true);
    }
    Services().IsInFocusMode.Set(false);
}

void Tutorial::FinishStep()
{
    // The order matters. The number goes up before the save, and the flag is cleared before the
    // check, which would otherwise take the step for one still running. After step 0 the number is
    // 1, so the check starts `TutorialStepTwo`.
    ++GetEngine().TutorialStep;
    _tutorialActive = false;
    GetEngine().GetSaver().SaveData();
    CheckTutorialStep();
}

Task<> Tutorial::TutorialStepOne()
{
    co_await CallForHelp();
    GetUI().SetTutorialText("Tap to raise land!");
    GetEngine().GetProgress().GrantFirstLevel();
    // Compares with "at least", because several pieces may rise between two looks.
    co_await Until([this] { return GetBoard().GetUnsunkenGroundAmouunt() >= TilesOfFirstLevel; });
    Services().Analytics.SendFTUERaisedFirstNineLandPieces();
    GetUI().HideTutorialText();
    co_await Delay(0.5);
    co_await ClimbAshore();
    FinishStep();
}

Task<> Tutorial::CallForHelp()
{
    GetBoard().Place(*_character1->MyBlock, InTheSea);
    // The swimmer can't be handled until `ClimbAshore` has put him on land and clears this again.
    _character1->MyBlock->NonInteractable = true;
    _character1->AnimationSwimming(true);
    _character1->ShowCloseUp(true);
    co_await Delay(0.3);
    _character1->Say("Help! \n I can't find land!", /*setAsOnTapDialgue=*/true);
    Services().Analytics.SendFTUEShowedSwimmerDialog();
    GetEngine().GetSaver().SaveData();
    Services().IsInFocusMode.Set(false);
    co_await Delay(3);
    _character1->ShowCloseUp(false);
    co_await Delay(1);
    _character1->HideSpeechBubble();
    co_await Delay(0.5);
}

Task<> Tutorial::ClimbAshore()
{
    TownMergeBlock& block = *_character1->MyBlock;
    _character1->ShowCloseUp(true);
    _character1->AnimationSwimming(false);
    _character1->AnimationJump();
    Play(Effect::WaterSplash, block.GetNode().Position());
    // The cell and the figure are changed separately: this moves him on the board at once, while
    // the jump takes its time on the screen.
    block.Coordinates = Ashore;
    block.Move(GetBoard().PositionOf(Ashore), /*jump=*/true);
    co_await Delay(0.7);
    _character1->AnimationHappyWave(true);
    _character1->Say("Thank you so much!");
    co_await Delay(2);
    _character1->HideSpeechBubble();
    _character1->ShowCloseUp(false);
    co_await Delay(0.3);
    _character1->AnimationHappyWave(false);
    ShowHeIsCold();
    _character1->Say("But I'm still so cold!");
    block.NonInteractable = false;
    co_await Delay(3);
    _character1->HideSpeechBubble();
}

void Tutorial::ShowHeIsCold()
{
    _character1->AnimationShivering(true);
    _character1->OnTapDialogue = "So cold...";
}

Task<> Tutorial::TutorialStepTwo()
{
    ShowHeIsCold();
    // Step one makes the same call, but a scene loaded in the middle of the tutorial may begin
    // right here.
    GetEngine().GetProgress().GrantFirstLevel();
    co_await Delay(0.5);
    co_await TeachMerging();
    co_await TellOfLevels();

    // `Until` looks at once, so a house that already stands would let the script run on without a
    // pause.
    co_await Delay(SecondsBetweenLooks);
    co_await Until([this] { return GetBoard().Find(IsShownHouse) != nullptr; });
    Services().Analytics.SendCreateWoodenHouse();
    // Searches again, because `Until` tells only that a house exists and not which one.
    co_await MoveIn(GetBoard().Find(IsShownHouse));

    co_await ShowText("You can drag houses over water to save space.", 5);
    co_await ShowText("Keep merging to discover new land!", 5);
    GetUI().HideTutorialText();
    FinishStep();
}

Task<> Tutorial::TeachMerging()
{
    const auto isCrate = [](const TownMergeBlock& block) { return block.IsCrate() && block.IsShown(); };
    // Counts wood of every level, shown or not, whereas `isMergedWood` asks for a level above 0 on
    // a shown block.
    const auto isWood = [](const TownMergeBlock& block) { return block.ID == "Wood"; };
    const auto isMergedWood = [=](const TownMergeBlock& block)
    { return isWood(block) && block.Level > 0 && block.IsShown(); };
    // Normally this step ends when two merged planks exist. If the player holds an item, though, the second may merge
    // into the first before they ever stand side by side; so a stack or a house counts too.
    const auto isSeveralPlanks = [=](const TownMergeBlock& block)
    { return isMergedWood(block) && (block.StackCount > 0 || block.House); };

    GetUI().SetTutorialText("Press <color=#BDFF4C>Add Button</color> to get item containers");
    // Capturing by reference works here, because the predicates live in this coroutine's frame,
    // which lasts as long as the wait.
    co_await Until([&] { return GetBoard().Find(isCrate) != nullptr; });
    co_await Delay(2);
    GetUI().SetTutorialText("Tap and hold container to dispense items");
    // A player who merges early may never have five pieces of wood on the board at one time, so
    // one merged piece ends the wait too.
    co_await Until([&] { return GetBoard().Count(isWood) >= LogsInCrate || GetBoard().Find(isMergedWood); });
    GetUI().SetTutorialText("Tap and hold item to merge.\nFor more, press <color=#BDFF4C>Add Button</color>");
    co_await Until([&] { return GetBoard().Count(isMergedWood) >= 2 || GetBoard().Find(isSeveralPlanks); });
    co_await Delay(0.5);
    if (!GetBoard().Find(IsShownHouse))
    {
        co_await ShowText("Keep merging to make a house!", 5);
    }
    GetUI().HideTutorialText();
}

Task<> Tutorial::TellOfLevels()
{
    // The player may have passed level 2 during the merging lesson. The wait then ends at once.
    co_await Until([this] { return GetEngine().GetProgress().PlayerLevel() >= 2; });
    co_await Delay(1);
    co_await ShowText("You leveled up!", 2);
    co_await ShowText("Leveling up unlocks new land. Tap it to raise it!", 5);
    GetUI().HideTutorialText();
}

Task<> Tutorial::MoveIn(Ref<TownMergeBlock> house)
{
    co_await Delay(0.8);
    _character1->Dialogue.Stop();
    _character1->AnimationShivering(false);
    _character1->AnimationHappyWave(true);
    _character1->ShowCloseUp(true);
    _character1->Say("Yay!");
    co_await Delay(1);
    _character1->Say("It's so beautiful!");
    co_await Delay(2);
    _character1->HideSpeechBubble();
    co_await Delay(0.5);
    // The cell is read only now, 4.3 seconds into this method (0.8 + 1 + 2 + 0.5), so a house that
    // was dragged in the meantime is entered where it stands now.
    _character1->MyBlock->Coordinates = house->Coordinates;
    _character1->MoveInto(GetBoard().PositionOf(house->Coordinates), house.Get());
    _character1->Say("Home sweet home!", /*setAsOnTapDialgue=*/true);
    co_await Delay(3);
    _character1->HideSpeechBubble();
    co_await Delay(1);
    _character1->ShowCloseUp(false);
    co_await Delay(2);
    // Comes last, because the lines above still use the swimmer and his block.
    GetBoard().RemoveBlock(*_character1->MyBlock);
}

void Tutorial::OnHouseCreated()
{
    HintAtHouses(_multiHouseMessageShown);
}

void Tutorial::OnLandFull()
{
    const auto isInTheWay = [this](const TownMergeBlock& block)
    { return IsShownHouse(block) && GetBoard().IsOnRaisedLand(block); };
    if (GetBoard().Find(isInTheWay))
    {
        // Has a flag of its own, so the same hint can appear once for a new house and once more
        // for full land.
        HintAtHouses(_fullLandMessageShown);
    }
}

void Tutorial::HintAtHouses(bool& wasShown)
{
    // The flag is set only if the hint really starts. With a single house, or while another hint
    // is running, the occasion stays open for the next call.
    if (!wasShown && !_isHintingAtHouses && GetBoard().Count(IsShownHouse) > 1)
    {
        wasShown = true;
        ShowMultiHouseMessage().Forget();
    }
}

Task<> Tutorial::ShowMultiHouseMessage()
{
    // Set before the first wait, so that calls during the rest of the tutorial don't queue up more
    // hints.
    _isHintingAtHouses = true;
    // The tutorial's texts are shown in the same panel. Together they would cut each other short.
    co_await Until([this] { return !GetEngine().IsInTutorial(); });
    co_await Delay(1);
    co_await ShowText("Drag houses on top of each other to boost their bonus!", 5);
    GetUI().HideTutorialText();
    co_await Delay(1);
    co_await ShowText("You can drag houses on water to save space.", 4);
    GetUI().HideTutorialText();
    _isHintingAtHouses = false;
}

Task<> Tutorial::ShowText(const char* text, double seconds)
{
    // The text stays on the panel after the delay. That lets one text follow another directly, and
    // the caller hides the last one.
    GetUI().SetTutorialText(text);
    co_await Delay(seconds);
}

Task<> Tutorial::Until(std::function<bool()> condition)
{
    while (!condition())
    {
        co_await Delay(SecondsBetweenLooks);
    }
}
}
