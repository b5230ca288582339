#pragma once

#include "Engine/Json/Json.h"

namespace Corvalenta::Detail
{
// One asset of a file.
struct AssetSource
{
    std::string Key;
    std::vector<std::string> Labels;
    // What the asset holds: "template", "scene" or the name of a class, each with the JSON that is written there. An
    // asset that does not have exactly one entry fails to load.
    std::vector<std::pair<std::string, std::string_view>> Contents;
};

// A file of assets. At the start only their keys and labels are read; the rest is parsed when an asset is loaded.
class AssetFile
{
public:
    // `name` is the path for messages and begins with the floor's folder. `floors` as in `AssetFolder`.
    AssetFile(std::string name, std::vector<std::string> floors, std::string text)
        : _name(std::move(name)), _floors(std::move(floors)), _text(std::move(text))
    {
    }

    const std::string& Name() const { return _name; }
    const std::vector<std::string>& Floors() const { return _floors; }

    // `FindAssets` and `Parse` throw `JsonError`, which names the file, and the line of what is no JSON.
    std::vector<AssetSource> FindAssets() const;
    Json Parse(std::string_view content) const;

private:
    std::string _name;
    std::vector<std::string> _floors;
    std::string _text;
};
}
