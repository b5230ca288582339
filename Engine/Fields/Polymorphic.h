#pragma once

namespace Corvalenta
{
class FieldVisitor;

// Base of classes whose objects JSON chooses among by "type": `std::vector<std::unique_ptr<Rule>>` with
// `class Rule : public Polymorphic`. Each of them is REGISTERed.
class Polymorphic
{
public:
    virtual ~Polymorphic() = default;
    virtual void Fields(FieldVisitor& visit) = 0;
};
}
