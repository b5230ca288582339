#pragma once

#include "Engine/Content/AssetKey.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/Config/AgeConfig.h"

#include <map>
#include <string>

namespace Corvalenta::VerurAvivezer
{
// The templates of an age's base and units. They stay loaded as long as a copy of this object exists.
class AgeAssetReferencesLoaded
{
public:
    // Throws if a template cannot be loaded.
    static Task<AgeAssetReferencesLoaded> Load(const AgeConfig& age, CancellationToken ct);

    // `Base` and `GetPrefabByData` return an empty template if there is none.
    const Template<Node>& Base() const { return _base; }
    Template<Node> GetPrefabByData(const TroopData& data) const;

private:
    Template<Node> _base;
    std::map<std::string, Template<Node>> _units;
};

// Throws if the template cannot be loaded.
Task<Template<Node>> LoadTemplate(AssetKey<Node> key, CancellationToken ct);
}
