using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a star after a song or a tour. A bar fills with the experience that she has gained, across several levels if
/// it is enough.
/// </summary>
public sealed partial class BigCharacterDeckSlot : Widget
{
    CharacterResultData? result;
    ICharacterReinforceMapper levels = null!;

    /// <summary>Shows the star with the level and the experience that she had before.</summary>
    public void InitializeUI(CharacterResultData resultData, ICharacterReinforceMapper reinforceMapper)
    {
        result = resultData;
        levels = reinforceMapper;
        if (resultData.CharacterData is not { } star)
            return;
        ShowStar(star);
        var before = resultData.ChangedCharacterExp;
        int maxLevel = levels.GetMaxLevel(star.UserCharacter.Grade);
        ExpGuage.OnStart(
            before?.PrevExp ?? star.UserCharacter.Exp,
            maxLvExp: 0,
            before?.PrevLevel ?? star.GetLevel(),
            maxLevel,
            ResolveLevel,
            Guage.AniSpeed.Slow
        );
    }

    /// <summary>Starts to fill the bar with the gained experience, and returns its amount.</summary>
    public int AddExp()
    {
        if (result is not { CharacterData.CharacterBase: { } star, ChangedCharacterExp: { } change })
            return 0;
        Debug.Log($"{star.Name} - add exp {change.ExpDelta:N0} : Lv {change.PrevLevel} -> {change.NewLevel}");
        ExpGuage.AddExp(change.ExpDelta);
        return change.ExpDelta;
    }

    /// <summary>
    /// Turns experience that exceeds the current level into higher levels, up to the maximum level of the star's grade.
    /// Also updates the labels of the level.
    /// </summary>
    int ResolveLevel(int level, ref float exp, ref float needed)
    {
        int starGrade = result!.CharacterData!.UserCharacter.Grade;
        int maxLevel = levels.GetMaxLevel(starGrade);
        level = levels.ResolveLevel(starGrade, level, ref exp, ref needed);
        if (level >= maxLevel)
            exp = needed; // The bar stays full at the maximum level.
        Level.Text = LevelText.FormatNumber(level, isMaxLevel: level >= maxLevel);
        LevelUpObject.Object.Active = result.ChangedCharacterExp is { } change && level > change.PrevLevel;
        return level;
    }
}
