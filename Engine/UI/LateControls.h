#pragma once

#include "Engine/UI/UIComponent.h"

namespace Corvalenta
{
// What comes unasked would get the touch that was meant for what it covers. So the controls on and below this take none
// in their first second, and grow into their places meanwhile. Lists and touch areas answer from the beginning.
class LateControls : public UIComponent
{
public:
    void Fields(FieldVisitor& visit) override;

    // The time begins anew whenever the element is enabled.
    void Begin();
    void OnEnabled() override { Begin(); }

    // How far the control of that node has come: from 1 on it takes touches.
    static float ArrivalOf(const Node& control) { return Least(control, false); }
    // Whether it takes no touch yet. One that is in sight goes on waiting for whoever taps on and on.
    static bool Refuses(const Node& control);
    // How far its picture has come.
    static float GrowthOf(const Node& control) { return Least(control, true); }

protected:
    // What it holds back: the controls on and below that node.
    virtual const Node& Held() const { return GetNode(); }
    // Whether they are in sight from the beginning, since they were there before.
    virtual bool IsInSight() const { return false; }

private:
    float Arrival() const;
    bool Holds(const Node& control) const;
    static float Least(const Node& control, bool ofPicture);

    float _seconds = 1;

    double _start = 0;
};
}
