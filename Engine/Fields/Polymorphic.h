#pragma once

namespace Corvalenta
{
class FieldVisitor;

// Base of classes that JSON chooses among by "type", as for a field `std::vector<std::unique_ptr<Rule>>` with `class
// Rule : public Polymorphic`. Each class that JSON may choose needs a `REGISTER`.
class Polymorphic
{
public:
    virtual ~Polymorphic() = default;
    virtual void Fields(FieldVisitor& visit) = 0;
};
}
