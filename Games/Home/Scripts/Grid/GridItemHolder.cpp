/*
 * Moves a placed item about the plot with tweens, on two separate nodes. The behaviour changes
 * only the local height of the model, while the holder moves, turns and scales its own node. Each
 * holder animation starts in `BeginAnimation`, and those that end with the item being set down
 * pass through `AppendLanding`.
 */
#include "Games/Home/Scripts/Grid/GridItemHolder.h"

#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/Home/Scripts/Animals/Birds.h"
#include "Games/Home/Scripts/Pets/PetThings.h"
#include "Shared/Scripts/Motions/Squash.h"

namespace Corvalenta::Home
{
namespace
{
constexpr float HopHeight = 0.5f;
}

COMPONENT(GridItemBehaviour, Component, _model, _floatingHeight, _floatingUpDuration, _floatingDownDuration)
COMPONENT(GridItemHolder, Component, _snapToGridDuration, _rotateDuration, _failedRotateDuration, _failedRotateDegrees,
          _placementEffect, _landingSound, _turnSound, _refusalSound)

void GridItemBehaviour::SetFloating(bool isFloating)
{
    _isFloating = isFloating;
    // Finishes a lift or drop that is still running, so that two tweens never compete for the
    // model's height.
    CompleteTweens(*_model);
    if (isFloating)
    {
        LocalMoveYTo(*_model, _floatingHeight, _floatingUpDuration).Eased(Ease::OutQuad);
    }
    else
    {
        LocalMoveYTo(*_model, 0, _floatingDownDuration).Eased(Ease::OutBounce);
    }

    for (BirdSpot* spot : GetNode().GetAllBelow<BirdSpot>(Search::Active))
    {
        isFloating ? spot->SpotDisturbed() : spot->RequestBird();
    }
    for (PetSpot* spot : GetNode().GetAllBelow<PetSpot>(Search::Active))
    {
        spot->SpotDisturbed();
    }
}

void GridItemHolder::LoadItem(const GridItemConfig& config)
{
    // Takes the node's current position, so `Place` is right even before the first movement.
    _place = GetNode().Position();
    _size = config.Size();
    _item = config.Prefab().Instantiate(GetNode());
    GetNode().SetName(_item->Name() + " Container");
}

void GridItemHolder::PutAt(Vector3 position)
{
    // Must come before the position is set, or a jump still running would move the node away
    // again.
    _currentAnimation.Complete();
    _place = position;
    GetNode().SetPosition(position);
}

void GridItemHolder::SnapToPosition(Vector3 position)
{
    Sequence animation = BeginAnimation();
    // Set at the start of the jump, so `Place` already gives the target while the item is in the
    // air.
    _place = position;
    animation.Append(JumpTo(*this, position, HopHeight, _snapToGridDuration));
    AppendLanding(animation);
}

void GridItemHolder::TurnTo(Vector3 position, GridRotation rotation)
{
    Sequence animation = BeginAnimation();
    _place = position;
    // Turn and jump run side by side for the same time, so the landing follows both.
    animation.Append(RotateTo(*this, ToEulerAngles(rotation), _rotateDuration).Eased(Ease::InOutQuad))
        .Join(JumpTo(*this, position, HopHeight, _rotateDuration));
    AppendLanding(animation);
    Get<AudioSource>()->PlayOnce(_turnSound);
    for (PetSpot* spot : GetNode().GetAllBelow<PetSpot>(Search::Active))
    {
        spot->SpotDisturbed(); // pets do not turn with the item
    }
}

void GridItemHolder::AnimateFailedRotation(GridRotateDirection direction)
{
    // With the default of 10, Left gives -10 degrees around the vertical axis and the other
    // direction gives 10. `_place` stays as it is, and no landing is appended because the item
    // never leaves its cells.
    const float degrees = direction == GridRotateDirection::Left ? -_failedRotateDegrees : _failedRotateDegrees;
    Sequence animation = BeginAnimation();
    animation.Append(PunchRotation(*this, {0, degrees, 0}, _failedRotateDuration).Eased(Ease::InOutQuad));
    Get<AudioSource>()->PlayOnce(_refusalSound);
}

void GridItemHolder::AnimatePresetItemAppear()
{
    Sequence animation = BeginAnimation();
    animation.Append(PunchPosition(*this, Axis::Up, 0.5, 1, 0)).Join(ScaleTo(*this, 1, 0.5).From(0));
    AppendLanding(animation);
}

Sequence GridItemHolder::BeginAnimation()
{
    // Completing rather than dropping the old animation puts the node in its final pose, from
    // which the next one starts.
    _currentAnimation.Complete();
    Sequence animation{*this};
    _currentAnimation = animation;
    return animation;
}

void GridItemHolder::AppendLanding(Sequence& animation)
{
    // Effect and sound come at touchdown, before the squash. The last call sets the scale to
    // exactly 1, so no distortion is left for the next animation.
    animation.AppendCall([this] { PlacementEffect(); })
        .Append(Shared::Squash(GetNode()))
        .AppendCall([this] { GetNode().SetLocalScale(1); });
}

void GridItemHolder::PlacementEffect()
{
    // Has no parent, so the effect stays where the item landed even if the item moves on. An item
    // of 2 x 3 cells scales it by (2, 1, 3).
    _placementEffect.Instantiate(nullptr, {GetNode().Position()}).SetLocalScale(Vector3(_size.X, 1, _size.Z));
    Get<AudioSource>()->PlayOnce(_landingSound);
}
}
