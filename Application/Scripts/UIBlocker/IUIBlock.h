#pragma once

#include <string>

namespace Corvalenta::Application
{
enum class UIBlockType
{
    None = 0,    // input is free, even if an older block would stop it
    Blocked = 1, // no screen gets touches
    Overlay = 2  // like `Blocked`, and a picture says "please wait"
};

// Keeps a block in force until this object is destroyed.
class IUIBlock
{
public:
    virtual ~IUIBlock() = default;

    // Names the code that holds the block, for diagnostics: "Claim in ChestController.cpp:42".
    virtual const std::string& BlockName() const = 0;
    virtual UIBlockType BlockType() const = 0;
};
}
