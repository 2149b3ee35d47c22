using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A star after a play or a tour: what she has learned runs into her exp, through as many levels as it reaches.
/// </summary>
public sealed partial class BigCharacterDeckSlot : Widget
{
    CharacterResultData? result;
    ICharacterReinforceMapper levels = null!;

    /// <summary>Shows her as she was before.</summary>
    public void InitializeUI(CharacterResultData resultData, ICharacterReinforceMapper reinforceMapper)
    {
        (result, levels) = (resultData, reinforceMapper);
        if (resultData.CharacterData is not { } star)
            return;
        ShowStar(star);
        var before = resultData.ChangedCharacterExp;
        int maxLevel = levels.GetMaxLevel(star.UserCharacter.Grade);
        ExpGuage.OnStart(
            before?.PrevExp ?? star.UserCharacter.Exp,
            levels.GetMaxExp(maxLevel),
            before?.PrevLevel ?? star.GetLevel(),
            maxLevel,
            ResolveLevel,
            Guage.AniSpeed.Slow
        );
    }

    /// <summary>Lets in what she has learned, and answers how much that is.</summary>
    public int AddExp()
    {
        if (result is not { CharacterData.CharacterBase: { } star, ChangedCharacterExp: { } change })
            return 0;
        Debug.Log($"{star.Name} - add exp {change.ExpDelta:N0} : Lv {change.PrevLevel} -> {change.NewLevel}");
        ExpGuage.AddExp(change.ExpDelta);
        return change.ExpDelta;
    }

    /// <summary>Carries exp over the borders of levels, up to the highest of her grade.</summary>
    int ResolveLevel(int level, ref float exp, ref float needed)
    {
        int grade = result!.CharacterData!.UserCharacter.Grade;
        int maxLevel = levels.GetMaxLevel(grade);
        level = levels.ResolveLevel(grade, level, ref exp, ref needed);
        if (level >= maxLevel)
            exp = needed; // full
        Level.Text = LevelText.FormatNumber(level, isLast: level >= maxLevel);
        LevelUpObject.Object.Active = result.ChangedCharacterExp is { } change && level > change.PrevLevel;
        return level;
    }
}
