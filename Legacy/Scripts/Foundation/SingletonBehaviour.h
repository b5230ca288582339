#pragma once

#include "Engine/Engine.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// A component of which a running game has one. Whoever comes while there is one goes, with its whole node: a class that
// overrides `OnCreated` calls this one first and looks whether it `IsDestroyed()`.
template <class T>
class SingletonBehaviour : public Component
{
public:
    // Null while there is none.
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
