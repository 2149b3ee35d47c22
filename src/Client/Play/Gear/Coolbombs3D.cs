using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>All bursts of hits, made before the play: each lane has its own, so that none cuts another short.</summary>
public sealed class Coolbombs3D : Component
{
    static readonly uint[] byTrack = [0, 1, 2, 3, 4, 5, 0, 1, 2, 3, 4, 5, 0, 1, 4, 5];

    HitPicture[] m_Coolbomb_Default = [];
    HitPicture[] m_Coolbomb_Dual = [];
    HitPicture[] m_Coolbomb_Long = [];
    HitPicture[] m_Coolbomb_VibratoLeft = [];
    HitPicture[] m_Coolbomb_VibratoRight = [];

    // Flicks: LT and RT are the sides of the gear, those with a 2 belong to twins and swings of both.
    HitPicture[] m_Coolbomb_LT_FlickLeft = [];
    HitPicture[] m_Coolbomb_LT_FlickRight = [];
    HitPicture[] m_Coolbomb_RT_FlickLeft = [];
    HitPicture[] m_Coolbomb_RT_FlickRight = [];
    HitPicture[] m_Coolbomb_LT2_FlickLeft = [];
    HitPicture[] m_Coolbomb_LT2_FlickRight = [];
    HitPicture[] m_Coolbomb_RT2_FlickLeft = [];
    HitPicture[] m_Coolbomb_RT2_FlickRight = [];
    bool m_IsBuildComplete;

    /// <summary>What bursts where a tap was hit.</summary>
    public Func<NoteColors, HitPicture> MakeBurst { get; set; } = static colors => new HitBurst(colors);

    public void BuildCoolbombs(uint playerableTrackCount, uint superFlick2Count, uint longNoteCount)
    {
        if (m_IsBuildComplete)
            return;
        m_IsBuildComplete = true;
        m_Coolbomb_Default = Make(playerableTrackCount, () => MakeBurst(NoteColors.Tap));
        m_Coolbomb_Dual = Make(playerableTrackCount, () => MakeBurst(NoteColors.Tap));
        m_Coolbomb_Long = Make(longNoteCount, static () => new HoldGlow(NoteColors.Long));
        m_Coolbomb_VibratoLeft = Make(1, static () => new HoldGlow(NoteColors.Vibrato));
        m_Coolbomb_VibratoRight = Make(1, static () => new HoldGlow(NoteColors.Vibrato));
        m_Coolbomb_LT_FlickLeft = Make(playerableTrackCount, FlickLeft);
        m_Coolbomb_LT_FlickRight = Make(playerableTrackCount, FlickRight);
        m_Coolbomb_RT_FlickLeft = Make(playerableTrackCount, FlickLeft);
        m_Coolbomb_RT_FlickRight = Make(playerableTrackCount, FlickRight);
        m_Coolbomb_LT2_FlickLeft = Make(superFlick2Count, FlickLeft);
        m_Coolbomb_LT2_FlickRight = Make(superFlick2Count, FlickRight);
        m_Coolbomb_RT2_FlickLeft = Make(superFlick2Count, FlickLeft);
        m_Coolbomb_RT2_FlickRight = Make(superFlick2Count, FlickRight);

        static HitPicture FlickLeft() => new HitBurst(NoteColors.Flick, -1);
        static HitPicture FlickRight() => new HitBurst(NoteColors.Flick, 1);
    }

    /// <summary>Bursts at a place in the world, as the note was to be hit.</summary>
    public void PlayCoolbomb(
        eNoteType noteType,
        eNoteDirection noteDirection,
        bool isLeftSide,
        eNoteSide noteSide,
        uint trackIndex,
        Vector3 worldPosition,
        bool isTwin
    )
    {
        uint copy = ConvertTrackIndex_ToCoolbombTrackIndex(trackIndex);
        var (unit, index) = noteType switch
        {
            eNoteType.SingleLong or eNoteType.LinkHead or eNoteType.LinkTail => (
                m_Coolbomb_Long,
                ConvertTrackIndex_ToLongNoteCoolbombIndex(copy)
            ),
            eNoteType.Vibrato => (isLeftSide ? m_Coolbomb_VibratoLeft : m_Coolbomb_VibratoRight, 0u),
            eNoteType.Single => UnitOfSingle(noteDirection, isLeftSide, noteSide, isTwin, copy),
            _ => ([], 0),
        };
        if (unit.Length == 0)
            return;
        if (index >= unit.Length)
        {
            Debug.LogError("m_CoolBombsInstance.Length < trackIndex");
            return;
        }
        Play(unit[index], NoteColors.Of(noteType, noteDirection), noteSide, worldPosition);
    }

    /// <summary>
    /// The burst of a tap in the colours of another note: where one that is held begins, and where it ends.
    /// </summary>
    public void PlayCoolbomb_Default(NoteColors colors, eNoteSide noteSide, uint trackIndex, Vector3 worldPosition) =>
        Play(m_Coolbomb_Default[ConvertTrackIndex_ToCoolbombTrackIndex(trackIndex)], colors, noteSide, worldPosition);

    /// <summary>Plays everything once, unseen, so that nothing has to be made ready during the song.</summary>
    public void PrePlayCoolbombAll(Vector3 worldPosition)
    {
        foreach (var child in Object.Children)
        {
            var burst = child.Get<HitPicture>()!;
            child.WorldPosition = worldPosition;
            burst.Play();
            child.Active = false;
        }
    }

    public static uint ConvertTrackIndex_ToCoolbombTrackIndex(uint track)
    {
        if (track < byTrack.Length)
            return byTrack[track];
        Debug.LogError($"Wrong track index : {track}");
        return 0;
    }

    public static uint ConvertTrackIndex_ToLongNoteCoolbombIndex(uint copy) => copy is >= 3 and <= 5 ? 1u : 0;

    (HitPicture[], uint) UnitOfSingle(
        eNoteDirection direction,
        bool isLeftSide,
        eNoteSide side,
        bool isTwin,
        uint copy
    ) =>
        direction switch
        {
            eNoteDirection.Normal or eNoteDirection.Up => (isTwin ? m_Coolbomb_Dual : m_Coolbomb_Default, copy),
            eNoteDirection.Left when isTwin => (isLeftSide ? m_Coolbomb_LT2_FlickLeft : m_Coolbomb_RT2_FlickLeft, 0),
            eNoteDirection.Right when isTwin => (isLeftSide ? m_Coolbomb_LT2_FlickRight : m_Coolbomb_RT2_FlickRight, 0),
            eNoteDirection.Left or eNoteDirection.LeftSuper1 => (
                isLeftSide ? m_Coolbomb_LT_FlickLeft : m_Coolbomb_RT_FlickLeft,
                copy
            ),
            eNoteDirection.Right or eNoteDirection.RightSuper1 => (
                isLeftSide ? m_Coolbomb_LT_FlickRight : m_Coolbomb_RT_FlickRight,
                copy
            ),
            eNoteDirection.RightSuper2 => (isLeftSide ? m_Coolbomb_LT2_FlickRight : m_Coolbomb_RT2_FlickRight, 0),
            eNoteDirection.LeftSuper2 => (
                side == eNoteSide.CenterLeft ? m_Coolbomb_LT2_FlickLeft : m_Coolbomb_RT2_FlickLeft,
                0
            ),
            _ => ([], 0),
        };

    static void Play(HitPicture burst, NoteColors colors, eNoteSide side, Vector3 worldPosition)
    {
        burst.Colors = colors;
        burst.Size = Theme.Notes.Scale(
            side switch
            {
                eNoteSide.LeftForward or eNoteSide.RightForward => 2,
                eNoteSide.CenterLeft or eNoteSide.CenterRight => 4,
                _ => 6,
            }
        );
        burst.Object.WorldPosition = worldPosition;
        burst.Play();
    }

    HitPicture[] Make(uint count, Func<HitPicture> make)
    {
        HitPicture[] unit = [.. Enumerable.Range(0, (int)count).Select(_ => make())];
        Object.With(unit);
        return unit;
    }
}
