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
// The templates of an age's base and units, which stay loaded as long as a copy of this lives.
class AgeAssetReferencesLoaded
{
public:
    // Throws where one of them cannot be loaded.
    static Task<AgeAssetReferencesLoaded> Load(const AgeConfig& age, CancellationToken ct);

    // Empty ones where there is none.
    const Template<Node>& Base() const { return _base; }
    Template<Node> GetPrefabByData(const TroopData& data) const;

private:
    Template<Node> _base;
    std::map<std::string, Template<Node>> _units;
};

// Throws where it cannot be loaded.
Task<Template<Node>> LoadTemplate(AssetKey<Node> key, CancellationToken ct);
}
