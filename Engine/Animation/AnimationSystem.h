#pragma once

#include "Engine/Engine.h"

#include <set>
#include <string>
#include <vector>

namespace Corvalenta
{
class AnimatedComponent;

// Plays all animators and clip players, in the order of their creation, before tweens and cameras.
class AnimationSystem final : public EngineSystem
{
public:
    explicit AnimationSystem(Engine& engine);

    static AnimationSystem& Current() { return Engine::Current().Get<AnimationSystem>(); }

    void Add(AnimatedComponent& component);
    void Remove(AnimatedComponent& component);

    // Logs a mistake in the use of an animator or clip player. The same text is logged only once.
    void WarnOnce(const std::string& text);

private:
    void Run();

    std::vector<AnimatedComponent*> _components;
    std::set<std::string> _warnings;
};
}
