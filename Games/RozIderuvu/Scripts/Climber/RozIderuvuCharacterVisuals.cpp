/*
 * Puts a player's avatar into the climbing pose and animates the figure at the finish.
 * `SetupAvatar` runs the base setup, then pose, legs and outline, and starts a delayed call back
 * to the `RozIderuvuCharacter`, which fits the axes to the hands. `Celebrate` does not depend on
 * that delay and moves this node alone.
 */
#include "Games/RozIderuvu/Scripts/Climber/RozIderuvuCharacterVisuals.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RozIderuvu/Scripts/Climber/RozIderuvuCharacter.h"

#include <utility>
#include <vector>

namespace Corvalenta::RozIderuvu
{
namespace
{
constexpr int OutlineWidth = 5;
constexpr double PoseSeconds = 0.5; // seconds until the arms are raised
constexpr double VaultSeconds = 0.7;
constexpr float VaultHeight = 1.5f; // above the straight way to the ground
}

COMPONENT(RozIderuvuCharacterVisuals, AnimatedAvatarVisuals, _character, _dynamicBone, _outlineColor)

void RozIderuvuCharacterVisuals::SetupAvatar(Application::IAvatarBehaviour* avatar)
{
    if (!avatar || !avatar->GameObject())
    {
        return;
    }
    AnimatedAvatarVisuals::SetupAvatar(avatar);
    SetClimbAnimation(true);
    SetupDynamicBone(*avatar);
    ApplyOutlinesToVisuals();
    SetAxePositionsWithDelay().Forget();
}

void RozIderuvuCharacterVisuals::SetupDynamicBone(const Application::IAvatarBehaviour& avatar)
{
    std::vector<Ref<Node>> legs;
    // A missing leg is skipped, so the bones may get two roots, one or none.
    for (Node* leg : {avatar.LeftLeg(), avatar.RightLeg()})
    {
        if (leg)
        {
            legs.emplace_back(leg);
            LogInfo("Setup {}", leg->Name());
        }
    }
    _dynamicBone->SetRoots(std::move(legs));
}

void RozIderuvuCharacterVisuals::ApplyOutlinesToVisuals()
{
    Avatar()->ApplyOutlines({.OutlineColor = _outlineColor, .OutlineWidth = OutlineWidth}, DestructionToken()).Forget();
}

Task<> RozIderuvuCharacterVisuals::SetAxePositionsWithDelay()
{
    // The axes are fitted to the hands where they are at that moment, so fitting them earlier
    // would use arms that are still moving.
    co_await Delay(PoseSeconds);
    _character->SetAxePositions(GetNode());
}

void RozIderuvuCharacterVisuals::Celebrate(Vector3 ground)
{
    // The origin of this node is between the tips of the axes, that of the container is at the feet.
    const Vector3 place = ground - Axis::Up * CharacterContainer().LocalPosition().y;
    RotateTo(*this, {0, 180, 0}, VaultSeconds);
    // The hop starts only after the landing, because both tweens set the height.
    JumpTo(*this, place, VaultHeight, VaultSeconds)
        .OnDone([this, place] { MoveYTo(*this, place.y + 0.5f, 0.3).Yoyo(); });
}
}
