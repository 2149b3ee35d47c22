namespace Velmora.Data.Charts;

/// <summary>Writes charts after checking that they can be played from start to end.</summary>
public static class B2Writer
{
    /// <exception cref="InvalidDataException">The chart is not playable. The message lists all problems.</exception>
    public static byte[] SaveToMemory(MasterScore score)
    {
        var failures = new List<string>();
        if (!VLPatternValidator.Validate(score, failures.Add))
            throw new InvalidDataException(string.Join('\n', failures));
        var file = new MemoryStream();
        B2File.Write(file, score);
        return file.ToArray();
    }
}
