#pragma once

namespace Corvalenta
{
// Implemented by classes of assets with rules that the types of their fields cannot state. An asset that breaks a rule
// fails to load, and `CheckAssets` names it.
class ICheckedAsset
{
public:
    // Called after all fields have been read. Throws `JsonError` with what is wrong.
    virtual void Check() const = 0;

protected:
    ~ICheckedAsset() = default;
};
}
