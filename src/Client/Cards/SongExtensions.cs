using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows songs in widgets.</summary>
public static class SongBaseExtension
{
    public static void ApplyName(this Label? label, SongBase song) => label?.Text = song.Name;

    public static void ApplyArtistName(this Label? label, SongBase song) => label?.Text = song.Artist;

    /// <summary>
    /// Shows the element of a song. The label stays unchanged if the song has none of the three elements.
    /// </summary>
    public static void ApplyElementName(this Label? label, SongBase song)
    {
        if (song.ElementName() is { } name)
            label?.Text = name;
    }

    /// <summary>Returns the localized element of a song, or null if it has none of the three elements.</summary>
    public static string? ElementName(this SongBase song) =>
        song.Element switch
        {
            ElementType.EL_VOCAL => "SONGINFO_ATTRIBUTE_VOCAL_ENG".UiLocalize(),
            ElementType.EL_DANCE => "SONGINFO_ATTRIBUTE_DANCE_ENG".UiLocalize(),
            ElementType.EL_SESSION => "SONGINFO_ATTRIBUTE_SESSION_ENG".UiLocalize(),
            _ => null,
        };

    public static void ApplyElementIcon(this Image? sprite, SongBase song, IReadOnlyList<string> names) =>
        sprite?.SpriteName = names.GetOption((int)song.Element, "element") ?? "";

    public static void ApplyElementColor(this Widget? sprite, SongBase song, IReadOnlyList<SKColor> colors) =>
        sprite?.Color = colors.GetOption((int)song.Element, "element");

    public static void ApplyAlbumJacketTexture(this Image? texture, SongBase song, Action? completeCallback = null)
    {
        if (texture != null)
            VL2Util.SetAlbumImage(texture, song.SpriteName, completeCallback);
    }
}

/// <summary>
/// Shows stages and their songs in widgets. If a stage has no song, the widgets for the song stay unchanged.
/// </summary>
public static class StageBaseExtension
{
    const string HiddenGoal = "????????";

    public static void ApplyDifficulty(this Label? label, ICommonStageBase stage) =>
        label?.Text = StageDifficultyConverter.ToDescriptionString(stage.Difficulty);

    public static void ApplyDifficulty(this Image? sprite, ICommonStageBase stage, IReadOnlyList<string> names) =>
        sprite?.SpriteName = names.GetOption((int)stage.Difficulty, "difficulty") ?? "";

    public static void ApplySongName(this Label? label, ICommonStageBase stage) => stage.UseSong(label.ApplyName);

    public static void ApplyArtistName(this Label? label, ICommonStageBase stage) =>
        stage.UseSong(label.ApplyArtistName);

    public static void ApplyElementName(this Label? label, ICommonStageBase stage) =>
        stage.UseSong(label.ApplyElementName);

    public static void ApplyElementIcon(this Image? sprite, ICommonStageBase stage, IReadOnlyList<string> names) =>
        stage.UseSong(song => sprite.ApplyElementIcon(song, names));

    public static void ApplyElementColor(this Widget? sprite, ICommonStageBase stage, IReadOnlyList<SKColor> colors) =>
        stage.UseSong(song => sprite.ApplyElementColor(song, colors));

    public static void ApplyAlbumJacketTexture(
        this Image? texture,
        ICommonStageBase stage,
        Action? completeCallback = null
    ) => stage.UseSong(song => texture.ApplyAlbumJacketTexture(song, completeCallback));

    public static void ApplyRivalFaceSprite(this Image? sprite, string spriteName) => sprite?.SpriteName = spriteName;

    public static void ApplyComment(this Label? label, ICommonStageBase stage, bool locked) =>
        label?.Text = locked ? "" : stage.Comment;

    public static void ApplyGoalDesc(
        this Label? label,
        ICommonStageBase stage,
        IStageGoalDescMapper mapper,
        int index,
        bool locked
    )
    {
        if (locked)
            label?.Text = HiddenGoal;
        else if (index >= 0 && index < stage.Goals.Length)
            label?.Text = mapper.GetGoalDesc(stage.Goals[index].GoalType, stage.Goals[index].GoalValue);
    }

    static void UseSong(this ICommonStageBase stage, Action<SongBase> action)
    {
        if (stage.Song is { } song)
            action(song);
    }
}

/// <summary>Shows stages and the player's progress on them in widgets.</summary>
public static class StageDataExtension
{
    const string NoScore = "---,---,---";

    public static void ApplyDifficulty(this Label? label, StageData stage) => label.ApplyDifficulty(stage.StageBase);

    public static void ApplySongName(this Label? label, StageData stage) => label.ApplySongName(stage.StageBase);

    public static void ApplyArtistName(this Label? label, StageData stage) => label.ApplyArtistName(stage.StageBase);

    public static void ApplyElementName(this Label? label, StageData stage) => label.ApplyElementName(stage.StageBase);

    public static void ApplyElementIcon(this Image? sprite, StageData stage, IReadOnlyList<string> names) =>
        sprite.ApplyElementIcon(stage.StageBase, names);

    public static void ApplyAlbumJacketTexture(this Image? texture, StageData stage, Action? completeCallback = null) =>
        texture.ApplyAlbumJacketTexture(stage.StageBase, completeCallback);

    public static void ApplyStaminaCost(this Label? label, StageData stage) =>
        label?.Text = stage.UserStage.RequiredTicketCount.ToString();

    public static void ApplyComment(this Label? label, StageData stage) =>
        label.ApplyComment(stage.StageBase, IsLocked(stage));

    public static void ApplyGoalDesc(this Label? label, StageData stage, IStageGoalDescMapper mapper, int index) =>
        label.ApplyGoalDesc(stage.StageBase, mapper, index, IsLocked(stage));

    public static void ApplyBestScore(this Label? label, StageData stage) =>
        label.ApplyBestScore(stage.UserStage.Record);

    public static void ApplyBestScore(this Label? label, IGameRecord? record) =>
        label.ApplyBestScore(record?.Score ?? 0);

    public static void ApplyBestScore(this Label? label, int score) =>
        label?.Text = score == 0 ? NoScore : $"{score:N0}";

    static bool IsLocked(StageData stage) => stage.UserStage.State == StageState.ST_LOCKED;
}
