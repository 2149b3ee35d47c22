using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// A later note of a slide: a line across from the lane of the previous note, and a line along its own lane.
/// </summary>
[TemplatePath("Prefabs/Note/3DNote_SlideTail"), TemplatePath("Prefabs/Note/3DNote_SlideTailTwin", 1)]
public sealed class VLNote3DSlideTail : VLNoteBase2
{
    VLNote3DElementLine2 m_LineHorizontalLeft = null!;
    VLNote3DElementLine2 m_LineHorizontalCenter = null!;
    VLNote3DElementLine2 m_LineHorizontalRight = null!;
    VLNote3DElementLine2 m_LineVertical = null!;
    VLVariableMaterial m_NoteHead_Joint = null!;
    VLVariableMaterial m_NoteBodyEnd = null!;

    protected override void Build()
    {
        m_LineHorizontalLeft = CreateLine(new VLNote3DElementLine2(NoteColors.Slide, (-1, 0)));
        m_LineHorizontalCenter = CreateLine(new VLNote3DElementLine2(NoteColors.Slide, (-1, 1)));
        m_LineHorizontalRight = CreateLine(new VLNote3DElementLine2(NoteColors.Slide, (0, 1)));
        m_LineVertical = CreateLine(new VLNote3DElementLine2(NoteColors.Slide));
        m_NoteHead_Joint = CreateHead(NoteAtlas.SlideJoint, PlayDepth.Joints);
        m_NoteBodyEnd = CreateHead(NoteAtlas.SlideJoint, PlayDepth.Joints);
    }

    /// <param name="trackIndex">The lane of the note within its set: -1, 0 or 1.</param>
    /// <param name="prevTrackIndex">The lane of the previous note of the slide within the set.</param>
    /// <param name="trackOffset">Number of lanes from this note to the previous one, positive to the right.</param>
    /// <param name="isNextExist">Whether the slide continues after this note, so that it needs no end.</param>
    /// <param name="bodyPosLength">Length of the whole body along the lane.</param>
    /// <param name="verticalLineLength">Length of the part that still has to be held.</param>
    public void SetTailScale(
        int trackIndex,
        int prevTrackIndex,
        int trackOffset,
        bool isLongNote,
        bool isNextExist,
        float bodyPosLength,
        float verticalLineLength,
        bool isHitStart,
        bool isHitEnd
    )
    {
        float end = isLongNote ? bodyPosLength : 0;
        m_NoteHead_Joint.Object.Active = isLongNote && !isHitStart;
        m_NoteBodyEnd.Object.Active = !isNextExist && !isHitEnd;
        m_NoteBodyEnd.Object.Position = new(0, 0, end);
        VLNote3DHeld.SetLine(m_LineVertical, isLongNote && !isHitEnd, end, verticalLineLength);

        var connection = isHitStart ? null : FindConnection(trackIndex, prevTrackIndex, trackOffset);
        foreach (
            var line in (ReadOnlySpan<VLNote3DElementLine2>)
                [m_LineHorizontalLeft, m_LineHorizontalCenter, m_LineHorizontalRight]
        )
        {
            line.Object.Active = line == connection;
            line.Object.Position = new(-Object.Position.X, 0, 0); // Relative to the middle lane of the set.
        }
    }

    VLNote3DElementLine2? FindConnection(int track, int previous, int offset)
    {
        switch (Math.Abs(offset))
        {
            case 1 when (track, previous) is (0, -1) or (-1, 0):
                return m_LineHorizontalLeft;
            case 1 when (track, previous) is (0, 1) or (1, 0):
                return m_LineHorizontalRight;
            case 1:
                Debug.LogError($"prevTrackIndex : {previous}\ntrackIndex : {track}");
                return null;
            case 2:
                return m_LineHorizontalCenter;
            default:
                return null;
        }
    }
}
