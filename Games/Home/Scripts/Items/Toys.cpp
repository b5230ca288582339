/*
 * Runs two toys: a die that rolls to a random face, and a soccer goal that hands out a ball and
 * celebrates when one goes in. The die draws its face before it moves, and the animation ends at
 * exactly that rotation, so the tumbling is only for show. The goal builds on the toggle of its
 * base class, and its trigger component keeps no state: it plays effects and asks the goal to
 * punch its model.
 */
#include "Engine/Audio/AudioSource.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/Home/Scripts/Grid/GridItemHolder.h"
#include "Games/Home/Scripts/Items/ItemComponents.h"

#include <cstddef>
#include <vector>

namespace Corvalenta::Home
{
namespace
{
constexpr float HeightOfHop = 1.5f;
constexpr float HeightOnGround = 0.25f; // of the die's middle

class InteractableDiceBehavior final : public Component, public IInteractableItem
{
public:
    using Companions = WithCompanions<AudioSource>;

    void Fields(FieldVisitor& visit) override;

    void Interact() override
    {
        // The result is an index, so this relies on `Int` leaving out its upper bound: six faces
        // give 0 to 5. The list must not be empty.
        _result = GetRandom().Int(0, static_cast<int>(_dicePositions.size()));
        Close();
    }

    // Lets the die hop, and land on the face `_result`.
    void Close()
    {
        // Ends a roll that is still under way, so that the new one does not start in mid-air.
        _animation.Complete();
        const Vector3 face = _dicePositions[static_cast<std::size_t>(_result)];
        Sequence roll{*this};
        // The way up takes 0.25 seconds and turns the model by two to three times the face's
        // angles: {0, 0, 90} gives 180 to 270 degrees.
        roll.Append(RotateBy(*_model, face * GetRandom().Float(2, 3), 0.25))
            .Join(PunchScale(*_model, _punch, 0.25, 1, 0.2f))
            .Join(LocalMoveYTo(*_model, HeightOfHop, 0.25).Eased(Ease::OutBack));
        // The way down takes 0.5 seconds and turns to the face itself, which corrects whatever
        // angle the random turn has left.
        roll.Append(LocalMoveYTo(*_model, HeightOnGround, 0.5).Eased(Ease::OutBounce))
            .Join(RotateTo(*_model, face, 0.5).Eased(Ease::InQuad));
        _animation = roll;
        Get<AudioSource>()->Play();
    }

private:
    Ref<Node> _model;
    // For each face the rotation, in degrees, that turns it up.
    std::vector<Vector3> _dicePositions{{90, 0, 0}, {0, 0, 90}, {0, 0, 180}, {0, 0, 0}, {0, 0, -90}, {-90, 0, 0}};
    Vector3 _punch{0.2f, -0.2f, 0.2f};

    int _result = 0;
    TweenSlot _animation;
};

// A goal that has a ball while it is switched on.
class InteractableSoccerGoalBehavior final : public InteractableItemBehavior
{
public:
    void Fields(FieldVisitor& visit) override;

    void Interact() override
    {
        // The base class flips the flag first, so `IsToggled` below tells the new state.
        InteractableItemBehavior::Interact();
        if (IsToggled())
        {
            _ball = _ballPrefab.Instantiate(nullptr, _ballParent->WorldPose());
        }
        else if (_ball)
        {
            _ballDisappearEffect->GetNode().SetPosition(_ball->Position());
            _ballDisappearEffect->Emit(30);
            Destroy(*_ball);
        }
    }

    void OnDestroyed() override
    {
        // The ball was created without a parent, so it does not disappear together with the goal.
        if (_ball)
        {
            Destroy(*_ball);
        }
    }

private:
    Template<Node> _ballPrefab;
    Ref<Node> _ballParent;
    Ref<ParticleEmitter> _ballDisappearEffect;

    Ref<Node> _ball;
};

class SoccerGoalTriggerBehavior final : public Component
{
public:
    using Companions = WithCompanions<AudioSource>;

    void Fields(FieldVisitor& visit) override;

    void OnTriggerEnter(Collider& other) override
    {
        // The tag must be on the collider's own node. A ball from another goal counts as well.
        if (!_itemBehavior->IsFloating() && other.GetNode().Tag() == "Ball")
        {
            _goalParticles->Emit(100);
            _soccerGoalBehavior->AnimateItem();
            Get<AudioSource>()->Play();
        }
    }

private:
    Ref<ParticleEmitter> _goalParticles;
    Ref<GridItemBehaviour> _itemBehavior;
    Ref<InteractableSoccerGoalBehavior> _soccerGoalBehavior;
};

COMPONENT(InteractableDiceBehavior, Component, _model, _dicePositions, _punch)
COMPONENT(InteractableSoccerGoalBehavior, InteractableItemBehavior, _ballPrefab, _ballParent, _ballDisappearEffect)
COMPONENT(SoccerGoalTriggerBehavior, Component, _goalParticles, _itemBehavior, _soccerGoalBehavior)
}
}
