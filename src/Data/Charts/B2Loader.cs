using System.Diagnostics.CodeAnalysis;
using Orrik.Foundation;

namespace Velmora.Data.Charts;

/// <summary>Reads charts from memory, and leaves nothing of the file there.</summary>
public static class B2Loader
{
    /// <summary>Reads the chart and erases the whole buffer, also when it holds none.</summary>
    public static bool LoadFromMemory(byte[] buffer, int offset, int length, [NotNullWhen(true)] out MasterScore? score)
    {
        score = null;
        try
        {
            score = B2File.Read(new MemoryStream(buffer, offset, length, writable: false));
        }
        catch (Exception error)
        {
            Debug.LogWarning($"These {length} bytes are no chart: {error.Message}");
        }
        finally
        {
            Array.Clear(buffer);
        }
        return score != null;
    }
}
