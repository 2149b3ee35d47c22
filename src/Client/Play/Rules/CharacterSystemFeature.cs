using Velmora.Data;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>Holds the stars of the deck, and calculates the score that each of them gains with a note.</summary>
public sealed class CharacterSystemFeature(VLProgram program) : VLProgramFeatureBase(program)
{
    public const int CharacterCount = 4;

    /// <summary>Maximum HP if the song is played without a deck.</summary>
    const int DefaultHP = 100;

    SkillSystemFeature? skillSystemFeature;
    HandicapFeature? handicapFeature;

    /// <summary>The stars by deck slot, with null for empty slots. Null if the song is played without a deck.</summary>
    public List<IVLCharacter?>? m_EquippedCharacters { get; private set; }
    public int m_LeaderIndex { get; private set; }

    /// <summary>The score that each star has gained, by deck slot.</summary>
    public int[]? m_CharacterScore { get; private set; }

    /// <summary>
    /// Bonus that skills give to each star if her element is that of the song, by deck slot. 1 means 100 %.
    /// </summary>
    public float[]? m_ElementBonus { get; private set; }

    public void SetCharacters(List<IVLCharacter?> deck, int leaderIndex)
    {
        m_EquippedCharacters = deck;
        m_LeaderIndex = leaderIndex;
    }

    public IVLCharacter? GetCharacter(int slot) => m_EquippedCharacters?[slot];

    public IVLCharacter? GetLeaderCharacter() => GetCharacter(m_LeaderIndex);

    public override void OnOpen(VLScorePlayer scorePlayer)
    {
        skillSystemFeature = GetFeature<SkillSystemFeature>();
        handicapFeature = GetFeature<HandicapFeature>();
        if (m_EquippedCharacters is not { Count: var count })
            return;
        m_CharacterScore = new int[count];
        m_ElementBonus = new float[count];
    }

    public override void OnReset(VLScorePlayer scorePlayer)
    {
        Array.Clear(m_CharacterScore ?? []);
        Array.Clear(m_ElementBonus ?? []); // The skills that gave the bonuses have ended.
    }

    public override void OnClose(VLScorePlayer scorePlayer)
    {
        m_EquippedCharacters = null;
        m_LeaderIndex = 0;
    }

    /// <summary>Returns the base HP, to which the player's HP are added: 0 with a deck, 100 without one.</summary>
    public int Calc_HP_ByEquippedCharacters() => m_EquippedCharacters == null ? DefaultHP : 0;

    public void AddCharacterScore(int slot, int score)
    {
        if (m_CharacterScore != null)
            m_CharacterScore[slot] += score;
    }

    /// <summary>Returns the score of a hit, and adds its parts to the scores of the stars.</summary>
    /// <param name="step">By how much the hit increased the combo.</param>
    public int CalcScoreOnJudgementHit(IVLJudgement judgement, VLScoreEvent note, int step)
    {
        for (int slot = 0; slot < m_EquippedCharacters?.Count; slot++)
            AddCharacterScore(slot, CalcCharacterNoteScoreOnJudgementHit(slot, judgement, note, step));
        return step * Calc_CharacterNoteScoreAll(note, judgement.Score);
    }

    public int CalcCharacterNoteScoreOnJudgementHit(int slot, IVLJudgement judgement, VLScoreEvent note, int step) =>
        m_CharacterScore == null ? 0 : step * Calc_CharacterNoteScore(GetCharacter(slot), slot, note, judgement.Score);

    public int Calc_CharacterNoteScoreAll(VLScoreEvent note, float judgeScore)
    {
        if (m_EquippedCharacters is not { } deck)
            return (int)judgeScore;
        int sum = 0;
        for (int slot = 0; slot < deck.Count; slot++)
            sum += Calc_CharacterNoteScore(deck[slot], slot, note, judgeScore);
        return sum;
    }

    public int Calc_CharacterNoteScore(IVLCharacter? star, int slot, VLScoreEvent note, float judgeScore)
    {
        if (star == null)
            return 0;
        if (
            handicapFeature?.HandicapType == HandicapType.PERFECTPLUS
            && note.Judgement != ENUM_JUDGEMENT_AWESOMEPERFECT
        )
            return 0;

        int performance = 1;
        if (FindPerformanceType(note) is var (stat, type))
        {
            int multiplier = skillSystemFeature?.GetPerformanceMultiplier(type) ?? 100;
            performance = star.GetPerformanceValue(stat) * multiplier;
        }
        float elementFactor = 1;
        if (star.Element == program.m_songElement)
            elementFactor = 1 + (m_ElementBonus?[slot] ?? 0) + star.GetElementMatchBonusRate();
        // The multiplier of the performance is in percent, hence the factor 0.01.
        return AtLeastOne(elementFactor * performance * judgeScore * (program.m_NoteScoreRate / 10_000f) * 0.01f);
    }

    /// <summary>Truncates a score to an integer, but never to 0 if it is positive.</summary>
    public static int AtLeastOne(float value) => value is > 0 and < 1 ? 1 : (int)value;

    /// <summary>
    /// Returns the performance value of a star that counts for a note, and the type for which skills can increase it.
    /// Returns null for events that are not notes.
    /// </summary>
    static (StatType, NotePerformanceType)? FindPerformanceType(VLScoreEvent note) =>
        note.NoteType switch
        {
            eNoteType.Single when note.IsLongNote => (StatType.LongNote, NotePerformanceType.Long),
            eNoteType.Single when note.IsDirectionNote => (StatType.FlickNote, NotePerformanceType.Flick),
            eNoteType.Single => (StatType.TapNote, NotePerformanceType.Tap),
            eNoteType.SingleLong => (StatType.LongNote, NotePerformanceType.Long),
            eNoteType.LinkHead or eNoteType.LinkTail => (StatType.SlideNote, NotePerformanceType.Slide),
            eNoteType.Vibrato => (StatType.LongNote, NotePerformanceType.Vibrato),
            _ => null,
        };
}
