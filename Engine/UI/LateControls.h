#pragma once

#include "Engine/UI/UIComponent.h"

namespace Corvalenta
{
// For screens that appear without having been asked for. A player who is just tapping something would hit the new
// screen instead. So for a while, by default one second, the controls on this element and below it take no touches, and
// grow to their full size meanwhile. Lists and touch areas, which are no `Control`s, react at once. A panel that takes
// the place of another one on the same screen has `isInSight`: its controls are shown at once, and wait until the
// player has stopped tapping where the other panel's button was.
class LateControls : public UIComponent
{
public:
    void Fields(FieldVisitor& visit) override;

    // Starts the waiting time, as does enabling the element.
    void Begin();
    void OnEnabled() override { Begin(); }

    // The fraction of the waiting time that has passed for a control. From 1 on it takes touches.
    static float ArrivalOf(const Node& control);
    // Whether a touch on that control is refused, because its waiting time is not over. Only call this for real
    // touches: if the control was visible from the beginning (see `IsInSight`), each refused touch makes it wait a
    // little longer, so that a player who taps quickly does not hit it by accident.
    static bool Refuses(const Node& control);
    // How far a control has grown towards its full size, from 0 to 1.
    static float GrowthOf(const Node& control);

protected:
    // The node whose controls have to wait, together with all controls below it.
    virtual const Node& Held() const { return GetNode(); }
    // Whether the controls are shown at full size from the beginning, instead of growing.
    virtual bool IsInSight() const { return _isInSight; }

private:
    float Arrival() const;
    bool Holds(const Node& control) const;
    // The smallest `Arrival` of all `LateControls` that hold the control. With `ofPicture`, those that show it at full
    // size do not count.
    static float LeastArrival(const Node& control, bool ofPicture);

    float _seconds = 1;
    bool _isInSight = false;

    double _begin = 0;
    double _start = 0; // later than `_begin` if refused touches have prolonged the wait
};
}
