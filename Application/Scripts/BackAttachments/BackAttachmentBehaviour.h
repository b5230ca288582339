#pragma once

#include "Application/Scripts/UI/Utils/UIModel.h"

namespace Corvalenta::Application
{
// Marks the root node of the model of something that is worn on the back. Nothing looks for this mark at present.
class BackAttachmentBehaviour final : public Component
{
};

class UIBackAttachmentsBehaviour final : public ScaledUIModel
{
public:
    void Fields(FieldVisitor& visit) override;

    // Scales and shifts the model like the base class, and turns it round, because the side that looks forward lies
    // against the wearer's back.
    void SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow) override;

private:
    Vector3 ParentShift(Vector3 parentScale) const override { return _uiOffset * UIScale(); }

    Vector3 _uiOffset{0, 1, 0};
};
}
