using System.Diagnostics.CodeAnalysis;
using Orrik.Foundation;
using Velmora.Data.Charts;

namespace Velmora;

/// <summary>
/// Encodes how the score developed during a play as a short text. The server stores it and sends it to players who
/// compete with that score. For each change of the score, it contains the ticks since the previous change and the
/// points.
/// </summary>
public static class ScoreLogger
{
    /// <summary>Texts of this length or more are not sent.</summary>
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

    /// <summary>Returns the encoded log, or an empty string if it would be too long to send.</summary>
    public static string Encode(List<int> tickList, List<int> scoreList)
    {
        if (Math.Max(tickList.Count, scoreList.Count) > ushort.MaxValue)
            return "";
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write((ushort)tickList.Count);
        WriteSteps(writer, tickList);
        WriteSteps(writer, scoreList);
        string text = Convert.ToBase64String(bytes.ToArray());
        return text.Length < MaxTextLength ? text : "";
    }

    /// <summary>Reads both lists. If the text contains no valid log, returns false and sets both to null.</summary>
    public static bool DecodeJson(
        string jsonString,
        [NotNullWhen(true)] out List<int>? tickList,
        [NotNullWhen(true)] out List<int>? scoreList
    )
    {
        tickList = null;
        scoreList = null;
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
        var ticks = ReadSteps(reader, count);
        var scores = ReadSteps(reader, count);
        return (ticks, scores);
    }

    /// <summary>Writes a list of numbers. The code book in front of it gives frequent numbers short codes.</summary>
    static void WriteSteps(BinaryWriter writer, List<int> steps)
    {
        var book = new IntCodeBook();
        foreach (int step in steps)
            book.Count(step);
        book.Write(writer);
        book.WriteList(writer, steps);
    }

    static List<int> ReadSteps(BinaryReader reader, int count)
    {
        var book = new IntCodeBook();
        book.Read(reader);
        var steps = book.ReadList(reader, count);
        int sum = 0;
        // Readers of the log add up the steps, so reject a log whose sum would overflow.
        foreach (int step in steps)
            sum = checked(sum + step);
        return [.. steps];
    }
}
