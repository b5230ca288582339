#pragma once

namespace Corvalenta
{
// A class of data with rules that the types of its fields cannot state. An asset that breaks one fails to load, and
// `CheckAssets` names it.
class ICheckedAsset
{
public:
    // After all fields have been read. Throws `JsonError` with what is wrong.
    virtual void Check() const = 0;

protected:
    ~ICheckedAsset() = default;
};
}
