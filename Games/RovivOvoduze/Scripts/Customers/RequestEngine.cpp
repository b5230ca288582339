/*
 * Shows open orders in two speech bubbles, one for guests on foot and one for the drive-thru.
 * `Show` fills in the remaining count and turns the bubble on, and `Hide` turns it off, while the
 * table setters only change what the bubble says.
 */
#include "Games/RovivOvoduze/Scripts/Customers/RequestEngine.h"

#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomerBehaviour.h"

#include <string>

namespace Corvalenta::RovivOvoduze
{
COMPONENT(RequestBubble, Component, _text, _burgerRequestContainer, Optional(_tableRequest), Optional(_starsParent))

void RequestBubble::OnEnabled()
{
    _growing = ScaleTo(*this, 1, 0.25).From(0).Eased(Ease::OutBack);
}

void RequestBubble::Show(const Customer& order)
{
    _text->SetText(std::to_string(order.RemainingToBeFilled()));
    // The stars are optional, so a bubble without them just shows the count.
    if (_starsParent)
    {
        _starsParent->SetActive(order.Stars > 0);
    }
    GetNode().SetActive(true);
}

void RequestBubble::Hide()
{
    GetNode().SetActive(false);
}

void RequestBubble::SetTableAvailable(bool isAvailable)
{
    _burgerRequestContainer->SetActive(isAvailable);
    _tableRequest->GetNode().SetActive(!isAvailable);
}

void RequestBubble::SetTableDirty(bool isDirty)
{
    // Sets the text even while the request is hidden, so it is right when `SetTableAvailable`
    // reveals it.
    _tableRequest->SetText(isDirty ? "CLEAN\nTABLE?" : "TABLE,\nPLEASE!");
}

COMPONENT(RequestEngine, Component, _customerBubble, _driveThruBubble)
}
