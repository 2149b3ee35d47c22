namespace Velmora.Data.Charts;

/// <summary>Writes charts, but none that can't be played to its end.</summary>
public static class B2Writer
{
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
