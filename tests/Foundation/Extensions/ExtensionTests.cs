using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class ExtensionTests
{
    static readonly Dictionary<string, object?> table = Json.Read<Dictionary<string, object?>>(
        """{"int":12,"long":5000000000,"half":0.5,"text":"12a","y":"y","one":"1","true":"TRUE","date":"20240131235959","none":null}"""
    )!;

    public static TheoryData<object, Func<object>> Values =>
        new()
        {
            { 12, () => table.ParseInt("int") },
            { 12.0, () => table.ParseDouble("int") },
            { 5_000_000_000L, () => table.ParseLong("long") },
            { 0.5f, () => table.ParseFloat("half") },
            { "0.5", () => table.ParseString("half") },
            { true, () => table.ParseYN("y") },
            { false, () => table.ParseBoolean("one") },
            { true, () => "1".ParseBoolean() },
            { true, () => table.ParseBoolean("true") },
            { new DateTime(2024, 1, 31, 23, 59, 59), () => table.ParseDateTime("date") },
            { 7, () => table.SafeParseInt("text", 7) },
            { 7, () => table.SafeParseInt("long", 7) },
            { 7L, () => table.SafeParseLong("none", 7) },
            { "x", () => table.SafeParseString("missing", "x") },
            { false, () => table.SafeParseYN("missing") },
            { 7, () => ((string?)null).SafeParseInt(7) },
            { new DateTime(2015, 1, 1, 1, 1, 1), () => "".SafeParseDateTime() },
            { new DateTime(2015, 1, 1, 1, 1, 1), () => table.SafeParseDateTime("missing") },
        };

    [Theory]
    [MemberData(nameof(Values), DisableDiscoveryEnumeration = true)]
    public void Values_are_read_from_texts_and_dictionaries(object expected, Func<object> read) =>
        Assert.Equal(expected, read());

    public static TheoryData<Func<object>> Errors =>
        new(
            () => table.ParseInt("text"),
            () => table.ParseInt("missing"),
            () => table.ParseString("none"),
            () => table.SafeParseDateTime("int")
        );

    [Theory]
    [MemberData(nameof(Errors), DisableDiscoveryEnumeration = true)]
    public void Invalid_or_missing_values_throw(Func<object> read) => Assert.ThrowsAny<Exception>(read);

    [Fact]
    public void Texts_and_paths_are_formatted()
    {
        Assert.Equal("26. 07. 08", 20260708.ToDateString());
        Assert.Equal("", "KEY".UiLocalize(1));
        Assert.Equal(Environment.CurrentDirectory + "/songs/a/", @"songs\a".NormalizePath(isDir: true));
        Assert.Equal("/songs/", "/songs/".NormalizePath(isDir: true));
    }

    [Fact]
    public void Shuffling_keeps_all_items()
    {
        List<int> list = [.. Enumerable.Range(0, 100)];
        list.Shuffle();
        Assert.NotEqual(Enumerable.Range(0, 100), list);
        Assert.Equal(Enumerable.Range(0, 100), list.Order());
    }

    sealed class TestComponent : Component;

    [Fact]
    public void Component_extensions_have_no_effect_on_destroyed_components()
    {
        using var host = GameHost.CreateForTests();
        var component = Template.Create<TestComponent>(host.UiRoot);
        component.SetActive(false);
        Assert.False(component.Object.ActiveInHierarchy);
        component.SetActive(true);

        int calls = 0;
        component.RunDeferred(Wait.Seconds(1), () => calls++);
        host.Step(0.05);
        Assert.Equal(0, calls);
        for (int i = 0; i < 30; i++)
            host.Step(0.05);
        Assert.Equal(1, calls);

        component.RunDeferred(Wait.Seconds(0.2), () => calls++);
        host.UiRoot.DestroyAllChildren();
        for (int i = 0; i < 3; i++)
            host.Step(0.1);
        Assert.Equal(1, calls);
        Assert.Empty(host.UiRoot.Children);
        component.SetActive(() => throw new InvalidOperationException());
        ((TestComponent?)null).SetActive(true);
    }
}
