/*
 * Finds the methods that classes offer as commands by matching the name in each attribute with the
 * methods of the same class.
 */
#include "console/MethodEntryAttribute.h"

namespace console {

std::string MethodEntryAttribute::ToString() const {
    std::string text = Description;
    // A null argument adds only the comma and the space.
    for (const Any& arg : Args) text += ", " + (arg.IsNull() ? "" : arg.Text());
    return text;
}

const std::vector<MethodEntryAttribute::Entry>& MethodEntryAttribute::MethodEntrys() {
    // Built once, so attributes that are added after the first call are not found.
    static const std::vector<Entry> entries = GetMethodEntrys();
    return entries;
}

std::vector<MethodEntryAttribute::Entry> MethodEntryAttribute::GetMethodEntrys() {
    std::vector<Entry> entries;
    // Searches only the module that contains this attribute class. A name that fits no static
    // method gives no entry and no message. The entries point into the type's list of methods,
    // which must therefore stay in place.
    for (const TypeInfo* type : ReflectionUtil::GetTypes(InfoOf<MethodEntryAttribute>().module))
        for (const MethodInfo& method : type->methods)
            for (const Any& mark : type->attributes)
                if (auto entry = mark.As<MethodEntryAttribute>(); entry && method.isStatic && entry->Method == method.name)
                    entries.push_back({*entry, &method});
    return entries;
}

}  // namespace console
