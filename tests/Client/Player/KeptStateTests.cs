/*
 * Feeds a JSON null to each publicly settable, non-nullable reference property of the concrete
 * state classes and collects those that end up null. Reflection finds the classes, so a new
 * subclass of PersistentState in that assembly is covered without a change here.
 */
using System.Reflection;
using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class KeptStateTests
{
    /// <summary>Whoever has damaged what this device keeps finds the game with empty lists, not without any.</summary>
    [Fact]
    public void No_state_comes_back_without_its_lists()
    {
        // Nullable annotations are not part of a Type, so they have to be read from the metadata
        // of the property.
        var nulls = new NullabilityInfoContext();
        List<string> missing = [];
        foreach (
            var type in typeof(PlayerWiring)
                .Assembly.GetTypes()
                .Where(static type =>
                    type.IsSubclassOf(typeof(PersistentState))
                    && type is { IsAbstract: false, ContainsGenericParameters: false }
                )
        )
        foreach (
            var member in type.GetProperties()
                .Where(member =>
                    member.SetMethod?.IsPublic == true
                    && !member.PropertyType.IsValueType
                    && nulls.Create(member).ReadState == NullabilityState.NotNull
                )
        )
            if (member.GetValue(Json.Read(type, $$"""{"{{member.Name}}":null}""")) == null)
                missing.Add($"{type.Name}.{member.Name}");
        // Joining the names makes a failure show the whole list.
        Assert.Equal("", string.Join(' ', missing));
    }
}
