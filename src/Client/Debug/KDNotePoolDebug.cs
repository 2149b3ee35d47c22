namespace Velmora;

/// <summary>Shows how many notes of each kind exist in the pool, and how many of them are not in use.</summary>
public sealed class KDNotePoolDebug : DebugLabel
{
    static readonly string[] kinds =
    [
        "Default : ",
        "Twin : ",
        "Flick : ",
        "SuperFlick : ",
        "Long : ",
        "Head : ",
        "Tail : ",
        "Vibrato",
    ];

    int[] m_PoolCount = new int[kinds.Length];
    int[] m_PoolCountRemain = new int[kinds.Length];

    // The total is always shown as 999, because the pool can grow.
    protected override string Text =>
        "PoolTotal : 999\n"
        + string.Join('\n', kinds.Select((kind, i) => $"{kind}{m_PoolCount[i]}/{m_PoolCountRemain[i]}"));

    public void SetData(int[] poolCount, int[] poolCountRemain)
    {
        m_PoolCount = poolCount;
        m_PoolCountRemain = poolCountRemain;
        Redraw();
    }
}
