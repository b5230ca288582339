#pragma once

#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

namespace Corvalenta::TownMerge
{
class TownMergeCharacter;

// The intro scene's script. In tutorial step 0 a settler cheers the player on to thirty houses, and in step 1 a tornado
// takes them away. Step 10, which only a scene that begins with it reaches, tells the same story for recording an
// advertisement, and leads nowhere.
class Intro final : public SceneScript
{
public:
    void Fields(FieldVisitor& visit) override;

    void CheckTutorialStep() override;

private:
    Task<> IntroStepOne();
    Task<> Welcome();
    Task<> CheerOn();
    Task<> IntroStepTwo();
    Task<> UAVideoStep(); // "UA" is user acquisition
    Task<> UpdateIntroCounterText();

    Task<> Say(const char* text, double seconds);
    Task<> WaitForHouseBlockCount(int blockCount);
    Task<> WaitForSecondsOrHouseBlockCount(double seconds, int blockCount);
    void AllowBuilding(bool isAllowed);
    void ShowTornado();

    Ref<TownMergeCharacter> _character1; // the settler
    Ref<Node> _tapHereIndicator;
    Ref<Node> _tornadoParent;
    Ref<Node> _tornadoCamera;
};
}
