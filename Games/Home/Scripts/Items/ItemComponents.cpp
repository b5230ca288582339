/*
 * Makes an item's model jump when it is used, and keeps flowers swaying. An interaction flips the
 * animator flag that `IsToggled` reads and then punches the model, while closing clears the same
 * flag, so the open state lives in the animator alone.
 */
#include "Games/Home/Scripts/Items/ItemComponents.h"

#include "Engine/Random/Random.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::Home
{
COMPONENT(ChestRemoveEffectBehavior, Component, _disappearEffect)
COMPONENT(WaypointableItemBehaviour, Component, _target)
COMPONENT(InteractableItemBehavior, Component, _interactionAnimator, _model, _punch)

void InteractableItemBehavior::Interact()
{
    _interactionAnimator->SetFlag("Toggle", !IsToggled());
    AnimateItem();
}

void InteractableItemBehavior::Close()
{
    _interactionAnimator->SetFlag("Toggle", false);
    AnimateItem();
}

void InteractableItemBehavior::AnimateItem()
{
    // The earlier punch has to end first, or quick taps would start the next one from a model that
    // is still out of shape.
    _animation.Complete();
    _animation = PunchScale(*_model, _punch, 0.3, 1, 0.2f);
}

namespace
{
// Lets flowers nod, each at its own time.
class FlowerItemTween final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnStart() override
    {
        PunchScale(*this, _scale, _duration, _vibrato, _elasticity)
            .Eased(Ease::InOutQuad)
            .Delayed(GetRandom().Float(0, 0.2f))
            .Repeated();
    }

private:
    float _duration = 0.5f;
    Vector3 _scale{0, 0.02f, 0};
    int _vibrato = 1;
    float _elasticity = 0.5f;
};

COMPONENT(FlowerItemTween, Component, _duration, _scale, _vibrato, _elasticity)
}
}
