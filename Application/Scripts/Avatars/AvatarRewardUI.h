#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"

#include <string>

namespace Corvalenta
{
class Button;
class ModelView;
class Text;
}

namespace Corvalenta::Application
{
// A screen that presents an avatar which the player has just been given. Nothing opens it at present:
// `RewardsUIHandle` presents avatars too.
class AvatarRewardUIHandle final : public UIHandle
{
public:
    AvatarRewardUIHandle(Template<Node> model, std::string name, std::string description)
        : Model(std::move(model)), Name(std::move(name)), Description(std::move(description))
    {
    }
    std::string_view AddressableKey() const override { return "Application/AvatarRewardUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    Template<Node> Model;
    std::string Name;
    std::string Description;
};

class AvatarRewardUIRoot final : public UIRoot<AvatarRewardUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _continueButton;
    Ref<Text> _avatarName;
    Ref<Text> _avatarDescription;
    Ref<ModelView> _modelContainer;
};
}
