/*
 * Keeps two counters per note rendering type, which callers overwrite through the setters and read
 * from the arrays; nothing is counted or added up here.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>Records how many notes of each kind exist, and how many of them were drawn in the last frame.</summary>
public sealed class VLNotePoolMonitor : Component
{
    static VLNotePoolMonitor? instance;

    /// <summary>
    /// Max is the length, so passing Max itself as a type throws.
    /// </summary>
    public int[] maxNoteCounts { get; } = new int[(int)VLNotePool2.eNote3DRenderingType.Max];
    public int[] noteCounts { get; } = new int[(int)VLNotePool2.eNote3DRenderingType.Max];

    public static VLNotePoolMonitor Instance
    {
        get
        {
            // An instance that is no longer alive is replaced too, and the new one starts with
            // zero counts.
            if (instance is not { IsAlive: true })
                instance = new();
            return instance;
        }
    }

    public void SetPoolAnchor(SceneObject anchor) => Object.Parent = anchor;

    public void SetMaxValues(VLNotePool2.eNote3DRenderingType noteType, int count) =>
        maxNoteCounts[(int)noteType] = count;

    public void SetValues(VLNotePool2.eNote3DRenderingType noteType, int count) => noteCounts[(int)noteType] = count;

    public void Reset()
    {
        // Clears in place, so array references that callers hold stay valid.
        Array.Clear(maxNoteCounts);
        Array.Clear(noteCounts);
    }
}
