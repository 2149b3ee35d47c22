using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// The hit effects of all lanes. They are created before the song starts. Each visible lane has its own, so that a hit
/// does not interrupt the effect on another lane.
/// </summary>
public sealed class Coolbombs3D : Component
{
    /// <summary>
    /// Shortest time between two large bursts in seconds. Large areas must not flash more than three times per second,
    /// because that can cause seizures. Other lights flash between the bursts, so there are fewer of these.
    /// </summary>
    const double MinLargeBurstInterval = 0.45;

    /// <summary>How many seconds after a light over the whole stage there is no large burst.</summary>
    const double PauseAfterStageLight = 0.7;

    /// <summary>Largest time in seconds between two large bursts that are seen as one flash.</summary>
    const double MaxTwinInterval = 0.03;

    /// <summary>
    /// Index of the hit effect for each track. Sets of lanes that are never shown together share their effects.
    /// </summary>
    static readonly uint[] effectIndexByTrack = [0, 1, 2, 3, 4, 5, 0, 1, 2, 3, 4, 5, 0, 1, 4, 5];

    HitEffect[] m_Coolbomb_Default = [];
    HitEffect[] m_Coolbomb_Dual = [];
    HitEffect[] m_Coolbomb_Long = [];
    HitEffect[] m_Coolbomb_VibratoLeft = [];
    HitEffect[] m_Coolbomb_VibratoRight = [];

    // Hit effects of flicks. LT and RT are the left and the right side of the gear. Those with a 2 belong to flicks
    // with a twin, and to super flicks on both sides.
    HitEffect[] m_Coolbomb_LT_FlickLeft = [];
    HitEffect[] m_Coolbomb_LT_FlickRight = [];
    HitEffect[] m_Coolbomb_RT_FlickLeft = [];
    HitEffect[] m_Coolbomb_RT_FlickRight = [];
    HitEffect[] m_Coolbomb_LT2_FlickLeft = [];
    HitEffect[] m_Coolbomb_LT2_FlickRight = [];
    HitEffect[] m_Coolbomb_RT2_FlickLeft = [];
    HitEffect[] m_Coolbomb_RT2_FlickRight = [];

    double lastLargeBurstTime = double.MinValue;
    double nextLargeBurstTime = double.MinValue;
    bool m_IsBuildComplete;

    /// <summary>Creates the hit effect of a tap.</summary>
    public Func<NoteColors, HitEffect> CreateTapEffect { get; set; } = static colors => new HitBurst(colors);

    public void BuildCoolbombs(uint playerableTrackCount, uint superFlick2Count, uint longNoteCount)
    {
        if (m_IsBuildComplete)
            return;
        m_IsBuildComplete = true;
        m_Coolbomb_Default = CreateEffects(playerableTrackCount, () => CreateTapEffect(NoteColors.Tap));
        m_Coolbomb_Dual = CreateEffects(playerableTrackCount, () => CreateTapEffect(NoteColors.Tap));
        m_Coolbomb_Long = CreateEffects(longNoteCount, static () => new HoldGlow(NoteColors.Long));
        m_Coolbomb_VibratoLeft = CreateEffects(1, static () => new HoldGlow(NoteColors.Vibrato));
        m_Coolbomb_VibratoRight = CreateEffects(1, static () => new HoldGlow(NoteColors.Vibrato));
        m_Coolbomb_LT_FlickLeft = CreateEffects(playerableTrackCount, FlickLeft);
        m_Coolbomb_LT_FlickRight = CreateEffects(playerableTrackCount, FlickRight);
        m_Coolbomb_RT_FlickLeft = CreateEffects(playerableTrackCount, FlickLeft);
        m_Coolbomb_RT_FlickRight = CreateEffects(playerableTrackCount, FlickRight);
        m_Coolbomb_LT2_FlickLeft = CreateEffects(superFlick2Count, FlickLeft);
        m_Coolbomb_LT2_FlickRight = CreateEffects(superFlick2Count, FlickRight);
        m_Coolbomb_RT2_FlickLeft = CreateEffects(superFlick2Count, FlickLeft);
        m_Coolbomb_RT2_FlickRight = CreateEffects(superFlick2Count, FlickRight);

        static HitEffect FlickLeft() => new HitBurst(NoteColors.Flick, -1);
        static HitEffect FlickRight() => new HitBurst(NoteColors.Flick, 1);
    }

    /// <summary>Plays the hit effect for a type of note at a position in the world.</summary>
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
        uint effectIndex = ConvertTrackIndex_ToCoolbombTrackIndex(trackIndex);
        var (effects, index) = noteType switch
        {
            eNoteType.SingleLong or eNoteType.LinkHead or eNoteType.LinkTail => (
                m_Coolbomb_Long,
                ConvertTrackIndex_ToLongNoteCoolbombIndex(effectIndex)
            ),
            eNoteType.Vibrato => (isLeftSide ? m_Coolbomb_VibratoLeft : m_Coolbomb_VibratoRight, 0u),
            eNoteType.Single => GetEffectsForSingle(noteDirection, isLeftSide, noteSide, isTwin, effectIndex),
            _ => ([], 0),
        };
        if (effects.Length == 0)
            return;
        if (index >= effects.Length)
        {
            Debug.LogError("m_CoolBombsInstance.Length < trackIndex");
            return;
        }
        Play(effects[index], NoteColors.GetColors(noteType, noteDirection), noteSide, worldPosition);
    }

    /// <summary>
    /// Plays the hit effect of a tap in the colors of another type of note. This marks the start and the end of held
    /// notes.
    /// </summary>
    public void PlayCoolbomb_Default(NoteColors colors, eNoteSide noteSide, uint trackIndex, Vector3 worldPosition) =>
        Play(m_Coolbomb_Default[ConvertTrackIndex_ToCoolbombTrackIndex(trackIndex)], colors, noteSide, worldPosition);

    /// <summary>Shows only small bursts for a moment, because the whole stage has lit up.</summary>
    public void PauseLargeBursts() => nextLargeBurstTime = Clock.Time + PauseAfterStageLight;

    /// <summary>Starts and hides all hit effects once, so that nothing has to be prepared during the song.</summary>
    public void PrePlayCoolbombAll(Vector3 worldPosition)
    {
        foreach (var child in Object.Children)
        {
            var effect = child.Get<HitEffect>()!;
            child.WorldPosition = worldPosition;
            effect.Play();
            child.Active = false;
        }
    }

    public static uint ConvertTrackIndex_ToCoolbombTrackIndex(uint track)
    {
        if (track < effectIndexByTrack.Length)
            return effectIndexByTrack[track];
        Debug.LogError($"Wrong track index : {track}");
        return 0;
    }

    /// <summary>
    /// Returns the index of the hit effect of a held note: 0 on the left side, 1 on the right side.
    /// </summary>
    /// <param name="effectIndex">A result of <see cref="ConvertTrackIndex_ToCoolbombTrackIndex"/>.</param>
    public static uint ConvertTrackIndex_ToLongNoteCoolbombIndex(uint effectIndex) =>
        effectIndex is >= 3 and <= 5 ? 1u : 0;

    (HitEffect[], uint) GetEffectsForSingle(
        eNoteDirection direction,
        bool isLeftSide,
        eNoteSide side,
        bool isTwin,
        uint effectIndex
    ) =>
        direction switch
        {
            eNoteDirection.Normal or eNoteDirection.Up => (isTwin ? m_Coolbomb_Dual : m_Coolbomb_Default, effectIndex),
            eNoteDirection.Left when isTwin => (isLeftSide ? m_Coolbomb_LT2_FlickLeft : m_Coolbomb_RT2_FlickLeft, 0),
            eNoteDirection.Right when isTwin => (isLeftSide ? m_Coolbomb_LT2_FlickRight : m_Coolbomb_RT2_FlickRight, 0),
            eNoteDirection.Left or eNoteDirection.LeftSuper1 => (
                isLeftSide ? m_Coolbomb_LT_FlickLeft : m_Coolbomb_RT_FlickLeft,
                effectIndex
            ),
            eNoteDirection.Right or eNoteDirection.RightSuper1 => (
                isLeftSide ? m_Coolbomb_LT_FlickRight : m_Coolbomb_RT_FlickRight,
                effectIndex
            ),
            eNoteDirection.RightSuper2 => (isLeftSide ? m_Coolbomb_LT2_FlickRight : m_Coolbomb_RT2_FlickRight, 0),
            eNoteDirection.LeftSuper2 => (
                side == eNoteSide.CenterLeft ? m_Coolbomb_LT2_FlickLeft : m_Coolbomb_RT2_FlickLeft,
                0
            ),
            _ => ([], 0),
        };

    void Play(HitEffect effect, NoteColors colors, eNoteSide side, Vector3 worldPosition)
    {
        int totalLaneCount = side switch
        {
            eNoteSide.LeftForward or eNoteSide.RightForward => 2,
            eNoteSide.CenterLeft or eNoteSide.CenterRight => 4,
            _ => 6,
        };
        effect.Colors = colors;
        effect.Size = Theme.Notes.Scale(totalLaneCount);
        effect.Object.WorldPosition = worldPosition;
        if (effect is HitBurst burst)
        {
            bool isTwin = Clock.Time - lastLargeBurstTime <= MaxTwinInterval;
            burst.IsSmall = !isTwin && Clock.Time < nextLargeBurstTime;
            if (!isTwin && !burst.IsSmall)
            {
                lastLargeBurstTime = Clock.Time;
                nextLargeBurstTime = Clock.Time + MinLargeBurstInterval;
            }
        }
        effect.Play();
    }

    HitEffect[] CreateEffects(uint count, Func<HitEffect> createEffect)
    {
        HitEffect[] effects = [.. Enumerable.Range(0, (int)count).Select(_ => createEffect())];
        Object.With(effects);
        return effects;
    }
}
