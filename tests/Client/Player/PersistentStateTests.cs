using System.Reflection;
using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class PersistentStateTests
{
    /// <summary>
    /// Stored states may be damaged. The properties that are not nullable must never become null, or the game would
    /// fail.
    /// </summary>
    [Fact]
    public void A_null_in_a_stored_state_is_replaced_by_an_empty_value()
    {
        var nullability = new NullabilityInfoContext();
        var stateTypes = typeof(PlayerDependencySetup).Assembly.GetTypes().Where(IsPersistentState);
        List<string> missing = [];
        foreach (var type in stateTypes)
        foreach (var property in type.GetProperties().Where(IsStoredAndNotNullable))
            if (property.GetValue(Json.Read(type, $$"""{"{{property.Name}}":null}""")) == null)
                missing.Add($"{type.Name}.{property.Name}");
        Assert.Equal("", string.Join(' ', missing));

        static bool IsPersistentState(Type type) =>
            type.IsSubclassOf(typeof(PersistentState))
            && type is { IsAbstract: false, ContainsGenericParameters: false };

        bool IsStoredAndNotNullable(PropertyInfo property) =>
            property.SetMethod?.IsPublic == true
            && !property.PropertyType.IsValueType
            && nullability.Create(property).ReadState == NullabilityState.NotNull;
    }
}
