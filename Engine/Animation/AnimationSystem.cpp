/*
 * Runs the enabled animated components once per frame, in the engine's animators phase, and logs
 * each warning text once.
 */
#include "Engine/Animation/AnimationSystem.h"

#include "Engine/Animation/AnimatedComponent.h"

#include <algorithm>

namespace Corvalenta
{
AnimationSystem::AnimationSystem(Engine& engine)
{
    engine.OnPhase(Phase::Animators, [this] { Run(); });
}

void AnimationSystem::Add(AnimatedComponent& component)
{
    // Keeps the list sorted by creation, so a component that is enabled again returns to its old
    // place.
    const auto next =
        std::ranges::upper_bound(_components, component.CreationNumber(), {}, &AnimatedComponent::CreationNumber);
    _components.insert(next, &component);
}

void AnimationSystem::Remove(AnimatedComponent& component)
{
    std::erase(_components, &component);
}

void AnimationSystem::WarnOnce(const std::string& text)
{
    if (_warnings.insert(text).second)
    {
        LogWarning("{}", text);
    }
}

void AnimationSystem::Run()
{
    // Clip events may enable and destroy anything; memory is freed only at the end of the frame.
    const std::vector<AnimatedComponent*> components = _components;
    for (AnimatedComponent* component : components)
    {
        // The copy may still hold components that an event earlier in this loop has disabled.
        if (component->IsActive())
        {
            component->Animate(/*skipsTime=*/false);
        }
    }
}
}
