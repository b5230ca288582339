#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/WorldShape.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Utils/Scene/PlayerColliderTriggerBehaviour.h"

#include <vector>

namespace Corvalenta::Home
{
// The particle effect of coins that fly into a pad. All pads share it.
struct ResourceParticles
{
    Ref<ParticleEmitter> Emitter;
    Ref<Node> Attractor;
};

// The pad on which the player pays for a section. It shows the price that is left.
class GridSectionDepositPoint final : public Component
{
public:
    enum class Look
    {
        Default,
        ReadyToSpend, // the player is on the pad and has coins
        Spending,
        Insufficient // the player has no coins left, and the price is not paid
    };

    using Companions = WithCompanions<AudioSource>;

    void Fields(FieldVisitor& visit) override;

    const ReadOnlyProperty<bool>& IsPlayerInTrigger() const
    {
        return _depositingPlayerColliderTrigger->IsPLayerInTrigger();
    }

    void Setup(const GridSectionConfig& config, int spentAmount, ResourceParticles particles);
    void AnimateSpend(int particleCount, int remainingCostAfterSpend);
    void AnimateTo(Look look);
    void ScaleToZeroAndDestroy();

private:
    Task<> ShowCostOnArrival(int cost);
    void ShowCost(int cost);

    Ref<Node> _depositPoint;
    Ref<Node> _segmentIndicator; // a mark on the land that is for sale
    Ref<Node> _textOffset;       // carries the price, and rises while the player pays
    Ref<Animator> _animator;
    Ref<WorldText> _resourceText;
    Ref<WorldShape> _progress;
    std::vector<Ref<BoxCollider>> _colliders; // scaled to the size of the section; the template has none
    Ref<Utils::PlayerColliderTriggerBehaviour> _depositingPlayerColliderTrigger;
    Ref<Node> _scaleContainer;
    Asset<AudioClip> _spendSound;

    ResourceParticles _particles;
    int _cost = 0;
    int _lastDisplayedRemainingCost = 0;
    int _tickCount = 0; // payments in a row
};
}
