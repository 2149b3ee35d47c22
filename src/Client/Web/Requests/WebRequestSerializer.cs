using System.Collections.Concurrent;
using System.Reflection;

namespace Velmora;

/// <summary>Turns a request into the bare values that travel.</summary>
public static class WebRequestSerializer
{
    static readonly ConcurrentDictionary<Type, Member[]> membersByType = [];

    public static List<object?> SerializeToArrayList(object request)
    {
        var values = new List<object?>();
        Append(values, request.GetType(), request);
        return values;
    }

    /// <summary>The values that the log must not show.</summary>
    public static IEnumerable<string> GetSecrets(Request request) =>
        membersByType
            .GetOrAdd(request.GetType(), FindMembers)
            .Where(static member => member.Secret)
            .Select(member => member.Property.GetValue(request)?.ToString() ?? "");

    static void Append(List<object?> values, Type type, object request)
    {
        foreach (var (property, flatten, _) in membersByType.GetOrAdd(type, FindMembers))
        {
            var value = property.GetValue(request);
            if (!flatten)
                values.Add(value);
            else
                Append(
                    values,
                    property.PropertyType,
                    value ?? throw new ArgumentException($"{type.Name} can't be sent without its {property.Name}.")
                );
        }
    }

    /// <summary>A member that a derived request declares again counts once, at its new place.</summary>
    static Member[] FindMembers(Type type)
    {
        var members = new Dictionary<string, (int Order, Member Member)>();
        for (var declaringType = type; declaringType != null; declaringType = declaringType.BaseType)
            foreach (
                var property in declaringType.GetProperties(
                    BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly
                )
            )
                if (FindAttribute<SortOrderAttribute>(property) is { } order)
                    members.TryAdd(
                        property.Name,
                        (
                            order.Id,
                            new(property, Has<FlattenCompoundAttribute>(property), Has<SecretAttribute>(property))
                        )
                    );
        return [.. members.Values.OrderBy(static entry => entry.Order).Select(static entry => entry.Member)];
    }

    static bool Has<T>(PropertyInfo property)
        where T : Attribute => FindAttribute<T>(property) != null;

    /// <summary>What is said of a record's parameter holds for the property that it makes.</summary>
    static T? FindAttribute<T>(PropertyInfo property)
        where T : Attribute =>
        property.GetCustomAttribute<T>()
        ?? property
            .DeclaringType!.GetConstructors()
            .SelectMany(static constructor => constructor.GetParameters())
            .FirstOrDefault(parameter => parameter.Name == property.Name)
            ?.GetCustomAttribute<T>();

    readonly record struct Member(PropertyInfo Property, bool Flatten, bool Secret);
}
