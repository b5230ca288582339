#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"

namespace Corvalenta::Home
{
// Belongs on the root node of every item's template. Lifts the item while the player carries it.
class GridItemBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    bool IsFloating() const { return _isFloating; }
    // Lifts the item or lowers it. Both make a pet leave it. Lifting also scares its birds away, and lowering may
    // attract new ones.
    void SetFloating(bool isFloating);

private:
    Ref<Node> _model;
    float _floatingHeight = 0.2f;
    float _floatingUpDuration = 0.2f;
    float _floatingDownDuration = 0.2f;

    bool _isFloating = false;
};

// Holds one item and moves it over the plot. Each movement first completes the one before.
class GridItemHolder final : public Component
{
public:
    using Companions = WithCompanions<AudioSource>;

    void Fields(FieldVisitor& visit) override;

    void LoadItem(const GridItemConfig& config);
    // Finds components on the item's root node only.
    template <class T>
    T* GetLoadedGridItemComponent() const
    {
        return _item ? _item->Get<T>() : nullptr;
    }

    // Where the item will stand when its movement has ended.
    Vector3 Place() const { return _place; }
    void PutAt(Vector3 position);
    void SnapToPosition(Vector3 position);
    void TurnTo(Vector3 position, GridRotation rotation);
    void AnimateFailedRotation(GridRotateDirection direction);
    void AnimatePresetItemAppear();

private:
    Sequence BeginAnimation();
    void AppendLanding(Sequence& animation);
    void PlacementEffect();

    float _snapToGridDuration = 0.1f;
    float _rotateDuration = 0.5f;
    float _failedRotateDuration = 0.3f;
    float _failedRotateDegrees = 10;
    Template<Node> _placementEffect;
    Asset<AudioClip> _landingSound;
    Asset<AudioClip> _turnSound;
    Asset<AudioClip> _refusalSound;

    Ref<Node> _item;
    GridSize _size;
    Vector3 _place{0};
    TweenSlot _currentAnimation;
};
}
