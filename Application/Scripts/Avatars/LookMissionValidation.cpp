#include "Application/Scripts/AvatarExtensions/AvatarExtensionKind.h"
#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/MissionSystem/MissionValidation.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Content/Assets.h"
#include "Engine/Fields/Fields.h"
#include "Utils/Options/Contains.h"

#include <algorithm>
#include <string_view>

namespace Corvalenta::Application
{
// Allows a mission to find a new look in a chest only while the player lacks one that chests hold, because nobody is
// given a look twice.
class LookMissionValidation final : public MissionValidationConfig
{
public:
    void Fields(FieldVisitor& visit) override;

    bool Validate(const std::optional<GameId>& missionGame, ISaveStateProvider& saveState) const override
    {
        const ApplicationSaveState* const state = saveState.GetCurrentStateAsOption();
        return std::ranges::any_of(
            Assets::Current().FindKeys(_configKey), [&](const std::string& id)
            { return !Utils::Contains(_notInChests, id) && !(state && IsOwned(*state->AvatarsSaveState, id)); });
    }

private:
    bool IsOwned(const AvatarsSaveState& looks, const std::string& id) const
    {
        const auto kind =
            std::ranges::find(ExtensionKinds::All, std::string_view{_configKey}, &AvatarExtensionKind::ConfigKey);
        // The only looks that are not extensions are the avatars themselves.
        return kind != ExtensionKinds::All.end() ? looks.OwnsItem(kind->Key, id)
                                                 : Utils::Contains(*looks.UnlockedAvatars, id);
    }

    std::string _configKey;                // the label that all looks of the kind have, such as "HatConfig"
    std::vector<std::string> _notInChests; // the ids of looks that no chest holds
};

FIELDS(LookMissionValidation, _configKey, _notInChests)
REGISTER(LookMissionValidation)
}
