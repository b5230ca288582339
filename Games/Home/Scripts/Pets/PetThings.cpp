/*
 * Implements the lifetimes of the things that pets deal with: food, spots and holes. Food and
 * holes run on timed tasks and destroy their own nodes, while a spot merely passes a disturbance
 * on to the pet that sits there.
 */
#include "Games/Home/Scripts/Pets/PetThings.h"

#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/Home/Scripts/Pets/PetBehaviour.h"

#include <utility>

namespace Corvalenta::Home
{
COMPONENT(PetFood, Component, _eatEffect)
REGISTER(PetSpot)

void PetFood::OnStart()
{
    _eatEffect->SetActive(false);
    Get<Collider>()->SetEnabled(false);
    Live().Forget();
}

Task<> PetFood::Live()
{
    co_await Delay(1);
    Get<Collider>()->SetEnabled(true);
    co_await Delay(4);
    // A pet in mid-leap may still get the food after its time is up. If it eats, `_isGone` keeps
    // this wait from ending, and `DestroyLater` removes the node instead.
    co_await WaitUntil([this] { return IsFree(); });
    _isGone = true;
    co_await ScaleTo(*this, 0, 1);
    Destroy(GetNode());
}

void PetFood::Eat()
{
    _isGone = true;
    // Detached first, because the food is scaled to zero below and would shrink its children with
    // it.
    _eatEffect->SetParent(nullptr);
    _eatEffect->SetActive(true);
    GetNode().SetLocalScale(0);
    DestroyLater().Forget();
}

Task<> PetFood::DestroyLater()
{
    co_await Delay(2);
    Destroy(GetNode());
}

void PetSpot::SpotDisturbed() const
{
    if (MyPet)
    {
        MyPet->ExitSpot();
    }
}

namespace
{
// A hole that a pet has dug. It stays until the player walks into it.
class PetHole final : public Component, public IClipEventHandler
{
public:
    using Companions = WithCompanions<ClipPlayer>;

    void OnEnabled() override { Get<ClipPlayer>()->Play("Pet Hole Appear"); }
    void OnClipEvent(const ClipEvent& event) override { _ready = _ready || event.Name == "HoleReady"; }

    void OnTriggerEnter(Collider& other) override
    {
        // The tag is tested first, so that other colliders do not use up `_ready`. Taking the flag
        // makes the hole close only once.
        if (other.GetNode().Tag() == "Player" && std::exchange(_ready, false))
        {
            Close().Forget();
        }
    }

private:
    Task<> Close()
    {
        Get<ClipPlayer>()->Play("Pet Hole Disappear");
        co_await Delay(4);
        Destroy(GetNode());
    }

    bool _ready = false;
};

REGISTER(PetHole)
}
}
