#pragma once

#include "Application/Scripts/UI/Utils/UIModel.h"

namespace Corvalenta::Application
{
// Marks the root of a face.
class AvatarFaceBehaviour final : public Component
{
};

class UIAvatarFaceBehaviour final : public RaisedUIModel
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow) override;

private:
    Ref<Node> _dummyHead; // wears the face where nobody else does
};
}
