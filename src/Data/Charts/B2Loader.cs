using System.Diagnostics.CodeAnalysis;
using Orrik.Foundation;

namespace Velmora.Data.Charts;

/// <summary>Loads encrypted charts from memory and erases the encrypted data afterwards.</summary>
public static class B2Loader
{
    /// <summary>
    /// Reads a chart and clears the whole buffer in any case. If the chart is damaged, logs a warning and returns
    /// false.
    /// </summary>
    public static bool LoadFromMemory(byte[] buffer, int offset, int length, [NotNullWhen(true)] out MasterScore? score)
    {
        score = null;
        try
        {
            score = B2File.Read(new MemoryStream(buffer, offset, length, writable: false));
        }
        catch (Exception error)
        {
            Debug.LogWarning($"A chart of {length} bytes can't be read: {error.Message}");
        }
        finally
        {
            Array.Clear(buffer);
        }
        return score != null;
    }
}
