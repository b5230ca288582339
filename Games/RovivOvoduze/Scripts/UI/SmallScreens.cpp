/*
 * Gives three small screens their behaviour and offers a service that shows one of them. The label
 * over the player reacts to a property, the toast idles for a fixed time, and the map idles until
 * a click.
 */
#include "Games/RovivOvoduze/Scripts/UI/SmallScreens.h"

#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/WorldToUI.h"

#include <memory>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

PlayerMaxCapacityUIHandle::PlayerMaxCapacityUIHandle(ReadOnlyProperty<bool> isAtMaxCapacity, Node& player)
    : IsAtMaxCapacity(std::move(isAtMaxCapacity)), PlayerNode(player)
{
}

COMPONENT(PlayerMaxCapacityUIRoot, UIRoot, _maxCarryingCapacityText, _offset)

void PlayerMaxCapacityUIRoot::Init()
{
    // Without a node the label is not attached to anything, but it still reacts to the capacity
    // below.
    if (Handle().PlayerNode)
    {
        _maxCarryingCapacityText->Follow(*Handle().PlayerNode, _offset);
    }
    Handle().IsAtMaxCapacity.Subscribe(this,
                                       [this](bool isMaxed)
                                       {
                                           Node& label = _maxCarryingCapacityText->GetNode();
                                           // A punch that is stopped halfway leaves the label at
                                           // an odd size, so the scale goes back to 1 before the
                                           // next one starts from it.
                                           _punch.Kill();
                                           label.SetLocalScale(1);
                                           label.SetActive(isMaxed);
                                           if (isMaxed)
                                           {
                                               _punch = PunchScale(label, Vector3(1), 0.25, 1);
                                           }
                                       });
}

COMPONENT(RovivOvoduzeNoAdsToastUIRoot, UIRoot)

Task<> RovivOvoduzeNoAdsToastUIRoot::Idle(CancellationToken ct)
{
    // Unscaled time runs on when the game is slowed or paused, so the toast lasts one real second.
    co_await Delay(1, TimeBase::Unscaled);
}

NoAdsController::NoAdsController(IUIController& ui) : _ui(ui) {}

Task<> NoAdsController::ShowNoAdsToast(CancellationToken ct)
{
    // Returns the task of the screen itself, so a caller that awaits it waits for the screen and
    // not just for its start.
    return _ui.ShowUI(std::make_shared<RovivOvoduzeNoAdsToastUIHandle>(), std::move(ct));
}

COMPONENT(MapUIRoot, UIRoot, _closeButton, _fullScreenCloseButton)

Task<> MapUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_closeButton, _fullScreenCloseButton);
}
}
