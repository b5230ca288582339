/*
 * Fills the popup that tells players which items they can still get and how likely each one is.
 * `LoadAssets` collects the names of the missing items, creates a line for each and then fits the
 * list to its content. `Idle` lasts until one of the two close buttons is clicked.
 */
#include "Application/Scripts/RewardInfoPopup/RewardInfoPopupUI.h"

#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/Rewards/IRollableRewardConfig.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Utils/Values/Precision.h"

namespace Corvalenta::Application
{
COMPONENT(RewardInfoText, Component, _text, _percentage)

void RewardInfoText::SetRewardInfo(std::string text, std::string percentage)
{
    _text->Set(std::move(text));
    _percentage->Set(std::move(percentage));
}

COMPONENT(RewardInfoPopupUIRoot, UIRoot, _title, _introduction, _closeButton, _backgroundCloseButton, _rewardList,
          _rewardContainer, _rewardInfoTextPrefab, _maxHeight)

void RewardInfoPopupUIRoot::Init()
{
    _title->Set(Handle().Title);
}

Task<> RewardInfoPopupUIRoot::LoadAssets(CancellationToken ct)
{
    const std::vector<std::string> names = co_await FindMissingExtensions(ct);
    _introduction->Set(names.empty() ? "You have all of these already." : "You get one of these:");
    for (const std::string& name : names)
    {
        // The chance is split evenly over the missing items: with four names, each line shows 0.25
        // as a percentage. Without names the loop does not run, so nothing is divided by zero.
        _rewardInfoTextPrefab.Instantiate(_rewardContainer->GetNode())
            .SetRewardInfo(name, Utils::AsPercentageString(1.0f / static_cast<float>(names.size())));
    }
    // The new lines must be laid out before the size is read, or the height would not account for
    // them.
    _rewardContainer->LayoutNow();
    // With a maximum of 900, content of 300 gives a list of 300, and content of 1200 one of 900.
    _rewardList->SetHeight(std::min(_maxHeight, _rewardContainer->Size().y));
}

Task<std::vector<std::string>> RewardInfoPopupUIRoot::FindMissingExtensions(CancellationToken ct)
{
    std::vector<std::string> names;
    for (const AssetKey<IRewardConfig>& key : Handle().RewardConfig.Rewards())
    {
        // Loading one reward after the other keeps the names in the order of the configuration.
        const Asset<IRewardConfig> reward = co_await key.Load();
        // Gives null for other kinds of reward, and for a null pointer, so both are skipped.
        const auto* const grant = dynamic_cast<const IAvatarExtensionRewardConfig*>(reward.Get());
        if (!grant)
        {
            continue;
        }
        const Asset<IAvatarExtensionConfig> extension = co_await grant->Config().Load();
        // The null check has to come first, because the ownership check dereferences the
        // extension.
        if (extension && !Handle().Callbacks.OwnsExtension(grant->ExtensionType(), *extension))
        {
            names.push_back(extension->Name());
        }
    }
    co_return names;
}

Task<> RewardInfoPopupUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_closeButton, _backgroundCloseButton);
}
}
