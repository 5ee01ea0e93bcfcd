using System.Reflection;

namespace Engine.Objects;

/// <summary>
/// What a copy takes over: whatever a template can set. That is what anybody may set from outside, public fields and
/// properties that keep their own value, and what a class sets in its own template, the fields called _pref… or pref….
/// All else is run-time state and starts as the constructor leaves it. So do public callbacks, since code adds those.
/// </summary>
static class AuthoredFields
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static List<FieldInfo> Of(Type type)
    {
        return AllOf(type).FindAll(IsAuthored);
    }

    /// <summary>Those of the parent classes too, which a plain look-up leaves out when they are private.</summary>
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
        PropertyInfo? property = PropertyKeptIn(field);
        MemberInfo member = property != null ? property : field;
        if (member.IsDefined(typeof(FreshAttribute)))
        {
            return false;
        }
        bool isOpen = field.IsPublic || property is { GetMethod.IsPublic: true, SetMethod.IsPublic: true };
        bool isCallback = field.FieldType.IsSubclassOf(typeof(Delegate));
        return HasAuthoredName(member.Name) || (isOpen && !isCallback);
    }

    /// <summary>The compiler keeps the value of a property in a field called &lt;Name&gt;k__BackingField.</summary>
    static PropertyInfo? PropertyKeptIn(FieldInfo field)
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
