using System.Collections.Concurrent;
using System.Reflection;

namespace Velmora;

/// <summary>Turns a request into the bare values that travel.</summary>
public static class WebRequestSerializer
{
    static readonly ConcurrentDictionary<Type, Member[]> members = [];

    public static List<object?> SerializeToArrayList(object request)
    {
        var values = new List<object?>();
        Append(values, request.GetType(), request);
        return values;
    }

    /// <summary>The values that the log must not show.</summary>
    public static IEnumerable<string> SecretsOf(Request request) =>
        members
            .GetOrAdd(request.GetType(), MembersOf)
            .Where(static member => member.Secret)
            .Select(member => member.Property.GetValue(request)?.ToString() ?? "");

    static void Append(List<object?> values, Type type, object request)
    {
        foreach (var (property, flatten, _) in members.GetOrAdd(type, MembersOf))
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
    static Member[] MembersOf(Type type)
    {
        var found = new Dictionary<string, (int Order, Member Member)>();
        for (var declaring = type; declaring != null; declaring = declaring.BaseType)
            foreach (
                var property in declaring.GetProperties(
                    BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly
                )
            )
                if (Find<SortOrderAttribute>(property) is { } order)
                    found.TryAdd(
                        property.Name,
                        (
                            order.Id,
                            new(property, Has<FlattenCompoundAttribute>(property), Has<SecretAttribute>(property))
                        )
                    );
        return [.. found.Values.OrderBy(static entry => entry.Order).Select(static entry => entry.Member)];
    }

    static bool Has<T>(PropertyInfo property)
        where T : Attribute => Find<T>(property) != null;

    /// <summary>What is said of a record's parameter holds for the property that it makes.</summary>
    static T? Find<T>(PropertyInfo property)
        where T : Attribute =>
        property.GetCustomAttribute<T>()
        ?? property
            .DeclaringType!.GetConstructors()
            .SelectMany(static constructor => constructor.GetParameters())
            .FirstOrDefault(parameter => parameter.Name == property.Name)
            ?.GetCustomAttribute<T>();

    readonly record struct Member(PropertyInfo Property, bool Flatten, bool Secret);
}
