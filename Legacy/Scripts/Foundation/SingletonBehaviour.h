#pragma once

#include "Engine/Engine.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// A component that exists only once in a running game. If another one is created, it destroys itself together with its
// node. A class that overrides `OnCreated` therefore calls `SingletonBehaviour::OnCreated` first, and returns if it
// `IsDestroyed()`.
template <class T>
class SingletonBehaviour : public Component
{
public:
    // Null if the game has no such component at the moment.
    static T* Instance() { return Engine::Current().Get<Registration>().Current.Get(); }

    void OnCreated() override
    {
        Ref<T>& current = Engine::Current().Get<Registration>().Current;
        if (current)
        {
            Destroy(GetNode());
            return;
        }
        current = static_cast<T&>(*this);
    }

private:
    struct Registration final : EngineSystem
    {
        Ref<T> Current;
    };
};
}
