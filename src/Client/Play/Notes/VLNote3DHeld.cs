namespace Velmora;

/// <summary>
/// Base class of held notes on a single lane. They consist of a head, a line, and usually a joint at the end.
/// </summary>
public abstract class VLNote3DHeld : VLNoteBase2
{
    protected VLVariableMaterial m_NoteHead = null!;
    protected VLVariableMaterial? m_NoteBody_Joint;
    protected VLNote3DElementLine2 m_LineVertical = null!;

    public override void SetVerticalScale(
        bool isLongNote,
        float bodyLength,
        float remainingLength,
        bool isHitStart,
        bool isHitEnd
    )
    {
        m_NoteHead.Object.Active = !isHitStart;
        if (m_NoteBody_Joint is { } joint)
        {
            joint.Object.Active = isLongNote && !isHitEnd;
            joint.Object.Position = new(0, 0, bodyLength);
        }
        SetLine(m_LineVertical, isLongNote && !isHitEnd, bodyLength, remainingLength);
    }

    public void HideWhenHit() => m_NoteHead.Object.Active = false;

    public void HideWhenHitEnd() => m_NoteBody_Joint?.Object.Active = false;

    /// <summary>Makes a line cover the remaining length at the far end of a body.</summary>
    internal static void SetLine(VLNote3DElementLine2 line, bool isShown, float bodyLength, float remainingLength)
    {
        line.Object.Active = isShown && remainingLength > 0;
        line.Object.Position = new(0, 0, bodyLength - remainingLength / 2);
        line.Length = remainingLength;
    }
}
