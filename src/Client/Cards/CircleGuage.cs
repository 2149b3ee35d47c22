using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Ring that previews how much experience a star would gain: it shows her experience before and after, and is full if
/// she would reach a higher level.
/// </summary>
public class CircleGuage : Guage
{
    ICharacterReinforceMapper characterReinforceMapper = null!;
    CharacterData selectedData = null!;
    StaffExpType expType = StaffExpType.MAX;
    Label levelLabel = null!;
    Action<int>? callbackLevelupEvent;
    int startLv;

    /// <summary>Shows the experience that the star has already.</summary>
    public required Bar OriginalExp { get; set; }

    /// <summary>Full ring behind the others, which is shown if the star would reach a higher level.</summary>
    public required Bar FullExp { get; set; }

    /// <summary>Object that turns with the end of <see cref="Guage.GuageBar"/>.</summary>
    public SceneObject? PointCenter { get; set; }

    /// <summary>Object that turns with the end of <see cref="Guage.UnderExpectGuage"/>.</summary>
    public SceneObject? UnderPointCenter { get; set; }

    public void Init(
        ICharacterReinforceMapper characterReinforceMapper,
        CharacterData data,
        StaffExpType type,
        Label lv
    )
    {
        this.characterReinforceMapper = characterReinforceMapper;
        selectedData = data;
        expType = type;
        levelLabel = lv;
    }

    /// <summary>
    /// Sets a handler that receives the current level at the start. While the gauge shows a higher level, the handler
    /// receives that level in each frame of the animation.
    /// </summary>
    public void SetCallbackLevelupEvent(Action<int>? handler) => callbackLevelupEvent = handler;

    /// <summary>Shows the current state and the one after an addition.</summary>
    /// <param name="addExp">Experience that the star would gain.</param>
    public void OnStart(float curExp, float maxLvExp, int curLv, int maxLv, int addExp, AniSpeed aniSpeed)
    {
        if (PointCenter != null)
        {
            foreach (var bar in (ReadOnlySpan<Bar?>)[GuageBar, UnderExpectGuage])
            {
                if (bar?.Changed.Contains(UpdatePointPosition) == false)
                    bar.Changed.Add(UpdatePointPosition);
            }
        }
        SetOnChangeValueEvent(OnChangeExpectedProgressUI);
        startLv = curLv;
        callbackLevelupEvent?.Invoke(curLv);

        // Show the state before the addition first, because the bar for it copies the result.
        OnStart(curExp, maxLvExp, curLv, maxLv, ResolveLevel, aniSpeed);
        OriginalExp.Value = GuageBar?.Value ?? 0;
        OnStart(curExp + addExp, maxLvExp, curLv, maxLv, ResolveLevel, aniSpeed);

        bool isFull = curLevel > curLv;
        FullExp.Value = isFull ? 1 : 0;
        OriginalExp.Object.Active = true;
        UnderExpectGuage?.Object.Active = !isFull && addExp >= 1;
        GuageBar?.Object.Active = isFull;
    }

    void OnChangeExpectedProgressUI(int curLevel, float curExp, float minExp, float maxExp)
    {
        bool isHigherLevel = curLevel > startLv;
        OriginalExp.Object.Active = !isHigherLevel;
        UnderExpectGuage?.Object.Active = !isHigherLevel;
        GuageBar?.Object.Active = isHigherLevel;
        FullExp.Value = isHigherLevel ? 1 : 0;
        if (isHigherLevel)
            callbackLevelupEvent?.Invoke(curLevel);
    }

    void UpdatePointPosition()
    {
        PointCenter?.EulerAngles = new(0, 0, (GuageBar?.Value ?? 0) * -360);
        UnderPointCenter?.EulerAngles = new(0, 0, (UnderExpectGuage?.Value ?? 0) * -360);
    }

    int MaxLevel =>
        expType switch
        {
            StaffExpType.EXP => characterReinforceMapper.GetMaxLevel(selectedData.UserCharacter.Grade),
            StaffExpType.VOCAL_EXP or StaffExpType.DANCER_EXP or StaffExpType.SESSION_EXP =>
                characterReinforceMapper.GetMaxTypeLevel(),
            StaffExpType.SKILL_EXP => characterReinforceMapper.GetMaxSkillLevel(),
            _ => 0,
        };

    /// <summary>Returns the experience that is needed to complete a level.</summary>
    int GetNeededExp(int level) =>
        expType switch
        {
            StaffExpType.EXP => characterReinforceMapper.GetMaxExp(level),
            StaffExpType.VOCAL_EXP or StaffExpType.DANCER_EXP or StaffExpType.SESSION_EXP =>
                characterReinforceMapper.GetMaxTypeExp(level),
            StaffExpType.SKILL_EXP => characterReinforceMapper.GetMaxSkillExp(level),
            _ => 0,
        };

    /// <summary>
    /// Turns experience that exceeds the current level into higher levels, and missing experience into lower ones. Also
    /// shows the resulting level.
    /// </summary>
    int ResolveLevel(int level, ref float exp, ref float neededExp)
    {
        int topLevel = MaxLevel;
        neededExp = GetNeededExp(level);
        while (exp >= neededExp && level < topLevel)
        {
            exp -= neededExp;
            level++;
            neededExp = GetNeededExp(level);
        }
        // Level 1 can't be left. Its experience is added once, even if that isn't enough.
        while (exp < 0 && level > 0)
        {
            level = Math.Max(level - 1, 1);
            neededExp = GetNeededExp(level);
            exp += neededExp;
            if (level == 1)
                break;
        }
        if (exp >= neededExp && level > topLevel)
            level = topLevel;
        levelLabel.Text = LevelText.FormatNumber(level, isMaxLevel: level == topLevel);
        return level;
    }
}
