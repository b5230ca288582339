/*
 * Turns the configs of avatars and of things to wear into the shelves that the wardrobe's tabs
 * show. Both MakeShelf functions supply a `describe` function that looks up ownership and newness,
 * and SortedList wraps it in a list that is rebuilt at each call.
 */
#include "Application/Scripts/CharacterVisuals/Customization/WardrobeShelves.h"

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsController.h"
#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/Avatars/IAvatarConfig.h"
#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Utils/Options/Contains.h"

#include <algorithm>
#include <tuple>

namespace Corvalenta::Application
{
namespace
{
template <class Config, class Describe>
auto SortedList(std::vector<Asset<Config>> configs, Describe describe)
{
    std::ranges::stable_sort(configs, {}, [](const Asset<Config>& config)
                             { return std::tuple{config->SortingOrder(), config->Name()}; });
    // The lambda owns the sorted configs and a copy of `describe`, so it can outlive MakeShelf.
    return [configs = std::move(configs), describe]
    {
        std::vector<WardrobeEntry> entries;
        for (const Asset<Config>& config : configs)
        {
            entries.push_back(describe(*config));
        }
        // False sorts before true, so owned things come first. The sort must be stable to keep the
        // order from above within both groups: A, B and C with only B not owned become A, C, B.
        std::ranges::stable_sort(entries, {}, &WardrobeEntry::IsTeaser);
        return entries;
    };
}
}

WardrobeShelf MakeShelf(std::vector<Asset<IAvatarConfig>> configs, const IAvatarsController& avatars,
                        ISaveStateController& saveState)
{
    const auto describe = [&avatars, &saveState](const IAvatarConfig& config)
    {
        const std::string id = config.Id().Value.value_or("");
        return WardrobeEntry{id, config.Name(), config.Prefab(), !avatars.OwnsAvatar(config.Id()),
                             Utils::Contains(*saveState.GetCurrentState().AvatarsSaveState->NewItems, id)};
    };
    // Unlike the list, the current avatar is read only once, when the shelf is made.
    return {SortedList(std::move(configs), describe), avatars.CurrentAvatar()->Value};
}

WardrobeShelf MakeShelf(std::vector<Asset<IAvatarExtensionConfig>> configs, const IAvatarExtensionData& data)
{
    const auto describe = [&data](const IAvatarExtensionConfig& config)
    {
        const AvatarExtensionId id = config.Id();
        return WardrobeEntry{id.Id, config.Name(), config.Prefab(), !Utils::Contains(data.Items(), id),
                             Utils::Contains(data.NewItems(), id)};
    };
    return {SortedList(std::move(configs), describe), TextOf(data.Current())};
}
}
