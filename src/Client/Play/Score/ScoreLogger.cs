using System.Diagnostics.CodeAnalysis;
using Orrik.Foundation;
using Velmora.Data.Charts;

namespace Velmora;

/// <summary>
/// The course of a play as a short text, which goes to the server and comes back as a rival's: for each change
/// of the score the ticks since the last one, and the points.
/// </summary>
public static class ScoreLogger
{
    const int MaxTextLength = 2000;

    sealed class IntCodeBook : CodeBook<int>
    {
        protected override void WriteValue(BinaryWriter writer, int value) => writer.WriteVarUInt((uint)value);

        protected override int ReadValue(BinaryReader reader) => (int)reader.ReadVarUInt();
    }

    sealed class ScoreStorageData
    {
        public string? Scores { get; set; }
    }

    public static string EncodeJson(List<int> tickList, List<int> scoreList) =>
        Json.Write(new ScoreStorageData { Scores = Encode(tickList, scoreList) });

    /// <summary>The text; empty when it would be too long to send.</summary>
    public static string Encode(List<int> tickList, List<int> scoreList)
    {
        if (Math.Max(tickList.Count, scoreList.Count) > ushort.MaxValue)
            return "";
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write((ushort)tickList.Count);
        foreach (var list in (ReadOnlySpan<List<int>>)[tickList, scoreList])
        {
            var book = new IntCodeBook();
            foreach (int value in list)
                book.Count(value);
            book.Write(writer);
            book.WriteList(writer, list);
        }
        string text = Convert.ToBase64String(bytes.ToArray());
        return text.Length < MaxTextLength ? text : "";
    }

    /// <summary>Both lists, or neither when the text holds no log.</summary>
    public static bool DecodeJson(
        string jsonString,
        [NotNullWhen(true)] out List<int>? tickList,
        [NotNullWhen(true)] out List<int>? scoreList
    )
    {
        (tickList, scoreList) = (null, null);
        try
        {
            if (Json.Read<ScoreStorageData>(jsonString)?.Scores is not { Length: > 0 } text)
                return false;
            (tickList, scoreList) = Decode(text);
            return true;
        }
        catch (Exception error)
        {
            Debug.LogWarning($"A play log can't be read: {error.Message}");
            return false;
        }
    }

    public static (List<int> Ticks, List<int> Scores) Decode(string b64)
    {
        using var reader = new BinaryReader(new MemoryStream(Convert.FromBase64String(b64)));
        int count = reader.ReadUInt16();
        return (ReadSteps(reader, count), ReadSteps(reader, count));
    }

    static List<int> ReadSteps(BinaryReader reader, int count)
    {
        var book = new IntCodeBook();
        book.Read(reader);
        var steps = book.ReadList(reader, count);
        int sum = 0;
        foreach (int step in steps)
            sum = checked(sum + step); // whoever follows the steps must not overflow
        return [.. steps];
    }
}
