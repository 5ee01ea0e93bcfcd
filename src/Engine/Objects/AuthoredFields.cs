using System.Reflection;

namespace Engine.Objects;

/// <summary>
/// Finds the fields that cloning copies, which are those a template can set: public fields, public auto-properties, and fields named
/// _pref… or pref…. Other fields and public delegates keep their constructor values.
/// </summary>
static class AuthoredFields
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static List<FieldInfo> Of(Type type)
    {
        return AllOf(type).FindAll(IsAuthored);
    }

    /// <summary>Returns all instance fields, including the private fields of base classes.</summary>
    public static List<FieldInfo> AllOf(Type type)
    {
        List<FieldInfo> fields = [];
        for (Type? declaring = type; declaring != null && declaring != typeof(Component); declaring = declaring.BaseType)
        {
            fields.AddRange(declaring.GetFields(Own));
        }
        return fields;
    }

    static bool IsAuthored(FieldInfo field)
    {
        PropertyInfo? property = PropertyBackedBy(field);
        MemberInfo member = property != null ? property : field;
        if (member.IsDefined(typeof(FreshAttribute)))
        {
            return false;
        }
        bool isPublic = field.IsPublic || property is { GetMethod.IsPublic: true, SetMethod.IsPublic: true };
        bool isCallback = field.FieldType.IsSubclassOf(typeof(Delegate));
        return HasAuthoredName(member.Name) || (isPublic && !isCallback);
    }

    /// <summary>Returns the property of a backing field, which the compiler names &lt;Name&gt;k__BackingField, or null.</summary>
    static PropertyInfo? PropertyBackedBy(FieldInfo field)
    {
        return field.Name[0] == '<' ? field.DeclaringType!.GetProperty(field.Name[1..field.Name.IndexOf('>')], Own) : null;
    }

    static bool HasAuthoredName(string name)
    {
        const string Mark = "pref";
        ReadOnlySpan<char> bare = name.AsSpan().TrimStart('_');
        return bare.Length > Mark.Length && bare.StartsWith(Mark) && char.IsUpper(bare[Mark.Length]);
    }
}
