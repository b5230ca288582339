#pragma once

#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

#include <functional>

namespace Corvalenta::TownMerge
{
class TownMergeCharacter;

// The main scene's script. In tutorial step 0 a swimmer needs land, and in step 1 a house. A step that the player left
// unfinished starts from its beginning. After the tutorial the worker and the bubbles come.
class Tutorial final : public SceneScript
{
public:
    void Fields(FieldVisitor& visit) override;

    void CheckTutorialStep() override;
    void OnHouseCreated() override;
    void OnLandFull() override;

private:
    Task<> TutorialStepOne();
    Task<> CallForHelp();
    Task<> ClimbAshore();
    // The swimmer shivers, and says so when he is tapped, until he has a house.
    void ShowHeIsCold();
    Task<> TutorialStepTwo();
    Task<> TeachMerging();
    Task<> TellOfLevels();
    Task<> MoveIn(Ref<TownMergeBlock> house);
    void FinishStep();
    // Says once for each occasion where houses can go. `wasShown` is the occasion's flag.
    void HintAtHouses(bool& wasShown);
    Task<> ShowMultiHouseMessage();

    Task<> ShowText(const char* text, double seconds);
    // Waits until the condition is true. Checks it at once, and then four times a second.
    Task<> Until(std::function<bool()> condition);

    Ref<TownMergeCharacter> _character1; // the swimmer
    bool _tutorialActive = false;
    bool _multiHouseMessageShown = false;
    bool _fullLandMessageShown = false;
    bool _isHintingAtHouses = false;
};
}
