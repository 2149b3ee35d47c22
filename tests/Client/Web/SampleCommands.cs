using System.Reflection;

namespace Velmora.Tests;

/// <summary>Adds each command that the game can send to a request, with arbitrary values.</summary>
static class SampleCommands
{
    public static Dictionary<WebProtocol, Action<WebRequest2>> All { get; } =
        typeof(WebRequest2)
            .GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(static method => Enum.TryParse<WebProtocol>(method.Name, out _))
            .ToDictionary(
                static method => Enum.Parse<WebProtocol>(method.Name),
                static method =>
                    (Action<WebRequest2>)(
                        request => method.Invoke(request, [.. method.GetParameters().Select(CreateValue)])
                    )
            );

    static object? CreateValue(ParameterInfo parameter)
    {
        var type = parameter.ParameterType;
        if (parameter.HasDefaultValue)
            return parameter.DefaultValue;
        if (type == typeof(string))
            return "a";
        if (type == typeof(IFinishedPlay))
            return new FinishedPlay();
        if (type.IsValueType)
            return Activator.CreateInstance(type);
        // All other parameters are collections.
        return Activator.CreateInstance(typeof(List<>).MakeGenericType(type.GetGenericArguments()));
    }
}

/// <summary>
/// A finished play. All values that are sent differ, so that a test notices if two are swapped: from 101 to 113 in this
/// order, with the HP as a percentage (66) and the sum of the long notes and vibratos (15).
/// </summary>
sealed class FinishedPlay : IFinishedPlay
{
    public uint AwesomePerfectCount => 101;
    public uint AwesomeCount => 102;
    public uint GoodCount => 103;
    public uint BreakCount => 104;
    public uint MaxCombo => 106;
    public uint NormalNoteCount => 109;
    public uint LongNoteCount => 10;
    public uint VibratoNoteCount => 5;
    public uint FlickNoteCount => 111;
    public uint SlideNoteCount => 112;
    public int Score => 105;
    public int HP => 2;
    public int HPMax => 3;
    public int LeaderIndex => 2;
    public int LeaderSkillCount => 107;
    public int GoldStrike => 113;
    public string ScoreLog => "log";
}
