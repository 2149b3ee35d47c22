using System.Collections.Concurrent;
using System.Reflection;

namespace Velmora;

/// <summary>Converts the parameters of a command to the list of values that is sent.</summary>
public static class WebRequestSerializer
{
    const BindingFlags DeclaredProperties = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, Member[]> membersByType = [];

    /// <summary>Returns the values to send, in the order of their <see cref="SortOrderAttribute"/>.</summary>
    /// <exception cref="ArgumentException">A nested record is null.</exception>
    public static List<object?> SerializeToArrayList(object request)
    {
        var values = new List<object?>();
        Append(values, request.GetType(), request);
        return values;
    }

    /// <summary>Returns the values that must be masked in the log.</summary>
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
            else if (value != null)
                Append(values, property.PropertyType, value);
            else
                throw new ArgumentException($"The {type.Name} can't be sent, because its {property.Name} is null.");
        }
    }

    /// <summary>
    /// Returns the members that are sent, in order. If a derived record declares a member again, only the new
    /// declaration counts.
    /// </summary>
    static Member[] FindMembers(Type type)
    {
        var members = new Dictionary<string, (int Order, Member Member)>();
        for (var declaringType = type; declaringType != null; declaringType = declaringType.BaseType)
        {
            foreach (var property in declaringType.GetProperties(DeclaredProperties))
            {
                if (FindAttribute<SortOrderAttribute>(property) is not { } order)
                    continue;
                bool flatten = FindAttribute<FlattenCompoundAttribute>(property) != null;
                bool secret = FindAttribute<SecretAttribute>(property) != null;
                members.TryAdd(property.Name, (order.Id, new(property, flatten, secret)));
            }
        }
        return [.. members.Values.OrderBy(static entry => entry.Order).Select(static entry => entry.Member)];
    }

    /// <summary>
    /// Returns an attribute of a property, or null. The properties of a record can also have it on the constructor
    /// parameter of the same name.
    /// </summary>
    static T? FindAttribute<T>(PropertyInfo property)
        where T : Attribute =>
        property.GetCustomAttribute<T>()
        ?? property
            .DeclaringType!.GetConstructors()
            .SelectMany(static constructor => constructor.GetParameters())
            .FirstOrDefault(parameter => parameter.Name == property.Name)
            ?.GetCustomAttribute<T>();

    /// <summary>A property whose value is sent.</summary>
    /// <param name="Flatten">Whether the members of the value are sent instead of the value itself.</param>
    /// <param name="Secret">Whether the value must be masked in the log.</param>
    readonly record struct Member(PropertyInfo Property, bool Flatten, bool Secret);
}
