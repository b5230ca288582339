#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class IAvatarExtensionConfig;
class IRollableRewardConfig;

class RewardInfoPopupUIHandle final : public UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual bool OwnsExtension(const std::string& extensionType, const IAvatarExtensionConfig& config) const = 0;

    protected:
        ~ICallbacks() = default;
    };

    RewardInfoPopupUIHandle(const IRollableRewardConfig& rewardConfig, std::string title, const ICallbacks& callbacks)
        : RewardConfig(rewardConfig), Title(std::move(title)), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/RewardInfoPopup"; }
    bool IsBlockingLowerUI() const override { return true; }

    const IRollableRewardConfig& RewardConfig;
    const std::string Title;
    const ICallbacks& Callbacks;
};

// A line of the popup: the name of a reward and its probability.
class RewardInfoText final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void SetRewardInfo(std::string text, std::string percentage);

private:
    Ref<Text> _text;
    Ref<Text> _percentage;
};

class RewardInfoPopupUIRoot final : public UIRoot<RewardInfoPopupUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

protected:
    void Init() override;
    Task<> LoadAssets(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;

private:
    // The names of all things to wear among the rewards that the player does not own yet.
    Task<std::vector<std::string>> FindMissingExtensions(CancellationToken ct);

    Ref<Text> _title;
    Ref<Text> _introduction;
    Ref<Button> _closeButton;
    Ref<Button> _backgroundCloseButton;
    Ref<UIElement> _rewardList; // as high as its content, up to `_maxHeight`
    Ref<UIElement> _rewardContainer;
    Template<RewardInfoText> _rewardInfoTextPrefab;
    float _maxHeight = 900;
};
}
