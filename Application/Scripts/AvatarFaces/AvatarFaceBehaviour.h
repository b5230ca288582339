#pragma once

#include "Application/Scripts/UI/Utils/UIModel.h"

namespace Corvalenta::Application
{
// Marks the root node of a face's model. Nothing looks for this mark at present.
class AvatarFaceBehaviour final : public Component
{
};

class UIAvatarFaceBehaviour final : public RaisedUIModel
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow) override;

private:
    Ref<Node> _dummyHead; // a plain head, so that the face does not float in the air on a screen
};
}
