namespace Velmora;

// Type, direction and position of a note.
partial class VLScoreEvent
{
    /// <summary>The progress of a note. A tap is never held. A note that is skipped counts as broken, too.</summary>
    public enum eNoteState
    {
        Waiting,
        Held,
        Ended,
        Broken,
    }

    /// <summary>
    /// The types of notes: taps and flicks (Single), held notes (SingleLong), the first and the later notes of a slide
    /// (LinkHead and LinkTail), and held notes with a moving finger (Vibrato).
    /// </summary>
    public enum eNoteType
    {
        Single,
        SingleLong,
        LinkHead,
        LinkTail,
        Vibrato,
        End,
    }

    /// <summary>
    /// The directions of flicks. A "Super1" flick switches one side between its forward and its backward lanes. A pair
    /// of "Super2" flicks switches both sides to the center lanes or back.
    /// </summary>
    public enum eNoteDirection
    {
        Normal,
        Left,
        LeftSuper1,
        Up,
        RightSuper1,
        Right,
        RightSuper2,
        LeftSuper2,
        End,
    }

    /// <summary>Whether notes have the colors of their types, or all the same color.</summary>
    public enum eNoteMaterialType
    {
        Normal,
        ColorLock,
        End,
    }

    public enum eNoteGearSide
    {
        None,
        Left,
        Right,
        Disabled,
    }

    /// <summary>
    /// The sets of lanes. Each side of the gear shows one set at a time: one lane (forward), two lanes (center) or
    /// three lanes (backward). A side that shows none is disabled.
    /// </summary>
    public enum eNoteSide
    {
        None,
        LeftForward,
        RightForward,
        LeftBackward,
        RightBackward,
        CenterLeft,
        CenterRight,
        Disable,
    }

    // Properties of the lanes by track: their set, their position in it, and the track that replaces them while they
    // are mirrored.

    // csharpier-ignore
    static readonly eNoteSide[] setsByTrack =
    [
        eNoteSide.LeftForward, eNoteSide.LeftForward, eNoteSide.LeftForward,
        eNoteSide.RightForward, eNoteSide.RightForward, eNoteSide.RightForward,
        eNoteSide.LeftBackward, eNoteSide.LeftBackward, eNoteSide.LeftBackward,
        eNoteSide.RightBackward, eNoteSide.RightBackward, eNoteSide.RightBackward,
        eNoteSide.CenterLeft, eNoteSide.CenterLeft, eNoteSide.CenterRight, eNoteSide.CenterRight,
    ];

    static readonly int[] offsetsByTrack = [-1, 0, 1, -1, 0, 1, -1, 0, 1, -1, 0, 1, 0, 1, -1, 0];
    static readonly uint[] mirroredTracks = [2, 1, 0, 5, 4, 3, 8, 7, 6, 11, 10, 9, 13, 12, 15, 14];

    public static eNoteSide GetTrackSideByIndex(uint track) =>
        track < setsByTrack.Length ? setsByTrack[track] : eNoteSide.None;

    /// <summary>Returns the position of a lane within its set: -1 (left), 0 (middle) or 1 (right).</summary>
    public static int GetTrackOffsetByIndex(uint track) => track < offsetsByTrack.Length ? offsetsByTrack[track] : 0;

    /// <summary>Returns the track on which flicks and vibratos of a lane are measured.</summary>
    public static uint GetSubTouchIndexByTrackIndex(uint track) =>
        GetTrackSideByIndex(track) switch
        {
            eNoteSide.RightForward or eNoteSide.RightBackward => 1,
            eNoteSide.CenterLeft => 2,
            eNoteSide.CenterRight => 3,
            _ => 0,
        };

    /// <summary>
    /// The lane on which the note is drawn and touched. Differs from the chart while lanes are mirrored.
    /// </summary>
    public uint TranslatedTrackIdx =>
        FlipNoteTrack && TrackIdx < mirroredTracks.Length ? mirroredTracks[TrackIdx] : TrackIdx;

    public eNoteGearSide GearSide =>
        NoteSide switch
        {
            eNoteSide.None => eNoteGearSide.None,
            eNoteSide.Disable => eNoteGearSide.Disabled,
            _ => IsLeftSide ? eNoteGearSide.Left : eNoteGearSide.Right,
        };

    public bool IsLeftSide => NoteSide is eNoteSide.LeftForward or eNoteSide.LeftBackward or eNoteSide.CenterLeft;
    public bool IsRightSide => NoteSide is eNoteSide.RightForward or eNoteSide.RightBackward or eNoteSide.CenterRight;
    public bool IsForwardSide => NoteSide is eNoteSide.LeftForward or eNoteSide.RightForward;
    public bool IsBackwardSide => NoteSide is eNoteSide.LeftBackward or eNoteSide.RightBackward;
    public bool IsCenterSide => NoteSide is eNoteSide.CenterLeft or eNoteSide.CenterRight;
    public bool IsLeftForward => NoteSide == eNoteSide.LeftForward;
    public bool IsLeftBackward => NoteSide == eNoteSide.LeftBackward;
    public bool IsRightForward => NoteSide == eNoteSide.RightForward;
    public bool IsCenterLeft => NoteSide == eNoteSide.CenterLeft;
    public bool IsCenterRight => NoteSide == eNoteSide.CenterRight;

    /// <summary>
    /// Returns whether this note and a note on the given set lie on opposite sides of the gear, one forward and one
    /// backward.
    /// </summary>
    public bool IsSplitted(eNoteSide noteSide) =>
        NoteSide switch
        {
            eNoteSide.LeftForward => noteSide == eNoteSide.RightBackward,
            eNoteSide.RightForward => noteSide == eNoteSide.LeftBackward,
            eNoteSide.LeftBackward => noteSide == eNoteSide.RightForward,
            eNoteSide.RightBackward => noteSide == eNoteSide.LeftForward,
            _ => false,
        };

    public bool IsDirectionNote => NoteDirection != eNoteDirection.Normal;
    public bool IsLinkedNote =>
        NoteType is eNoteType.SingleLong or eNoteType.LinkHead or eNoteType.LinkTail or eNoteType.Vibrato;

    public int UniqueId => unchecked((int)TrackIdx * 1000 + (int)Tick * 100000);

    /// <summary>Derives the type of the note from its attribute and its duration.</summary>
    public void MakeNoteType()
    {
        int link = Attribute % 10;
        NoteType = link switch
        {
            0 => IsLongNote ? eNoteType.SingleLong : eNoteType.Single,
            VLDefine.ENUM_NOTEATTR_VIBRATO => eNoteType.Vibrato,
            _ => link % 2 == 1 ? eNoteType.LinkHead : eNoteType.LinkTail,
        };
        if (NoteType is eNoteType.LinkHead or eNoteType.LinkTail)
            LinePairIndex = (link - 1) / 2 * 2 + 1; // 1 for the links 1 and 2, 3 for the links 3 and 4, and so on.
    }

    public void MakeNoteDirection() =>
        NoteDirection = (Attribute / 10) switch
        {
            VLDefine.ENUM_NOTEATTR_DIRECTION_LEFT => eNoteDirection.Left,
            VLDefine.ENUM_NOTEATTR_DIRECTION_LEFTSUPER1 => eNoteDirection.LeftSuper1,
            VLDefine.ENUM_NOTEATTR_DIRECTION_UP => eNoteDirection.Up,
            VLDefine.ENUM_NOTEATTR_DIRECTION_RIGHTSUPER1 => eNoteDirection.RightSuper1,
            VLDefine.ENUM_NOTEATTR_DIRECTION_RIGHT => eNoteDirection.Right,
            VLDefine.ENUM_NOTEATTR_DIRECTION_LEFTSUPER2 => eNoteDirection.LeftSuper2,
            VLDefine.ENUM_NOTEATTR_DIRECTION_RIGHTSUPER2 => eNoteDirection.RightSuper2,
            _ => eNoteDirection.Normal,
        };

    public void MakeNoteHitGroup()
    {
        int group = Attribute / 10;
        bool isGroup = group is VLDefine.ENUM_NOTEATTR_GROUP_1 or VLDefine.ENUM_NOTEATTR_GROUP_2;
        GroupIndex = isGroup ? group : 0;
    }

    public void MakeNoteSide() => NoteSide = GetTrackSideByIndex(TrackIdx);
}
