/*
 * Builds a popup that presents a season's progress as a row of boss cards above two totals. Build
 * lays out the sheet with empty labels and an empty card row, and OnOpen then reads the tables and
 * the player's records to fill them. Each boss becomes an AdventureStatusRivalData, which AddSlot
 * hands to a new AdventureStatusRivalSlot; the card draws its health and state from that record
 * and doesn't look up progress itself. AddSlot only appends to the row, so OnOpen relies on
 * finding it empty.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the player's progress in a season: the rivals, the legend, the cleared stages and the stars.
/// </summary>
[LoadingBlockDefinition(typeof(AdventureStatusPopupLoadingBlock))]
public sealed class AdventureStatusPopup : DataPopup
{
    const float Width = 1364;
    const float Height = 874;
    const float NumberSize = 84;
    /// <summary>
    /// Rivals beyond this number get no card; the first ones that GetStageBase returns are kept.
    /// </summary>
    const int MaxRivals = 4;

    readonly Label PlayCountLabel = Title("");
    readonly Row cards = Row(Theme.Gap + 8);
    readonly Label ClearedStageCount = Text("", NumberSize);
    readonly Label TotalStageCount = Text("", 44, Theme.SecondaryTextColor);
    readonly Label EarnedStarCount = Text("", NumberSize);
    readonly Label TotalStarCount = Text("", 44, Theme.SecondaryTextColor);

    /// <summary>
    /// Reads through InitData, so use it only once the popup has its data.
    /// </summary>
    VLUAdventureManager Adventures => InitData!.Player.AdventureManager;

    protected override void Build()
    {
        var window = PopupSheet(
            Width,
            Height,
            PlayCountLabel,
            new Row { Width = Width - 2 * Theme.Popups.SheetPaddingSide, Height = 540 }.With(cards),
            new Row { Width = Width - 2 * Theme.Popups.SheetPaddingSide, Gap = 150 }.With(
                CreateNumber("flag", Theme.Notes.Tap, "ADVENTURE_STAGES", ClearedStageCount, TotalStageCount),
                CreateNumber("star", Theme.Gold, "ADVENTURE_STARS", EarnedStarCount, TotalStarCount)
            )
        );
        window.WithPopupIcon(PopupIcon("map"));
        CloseButton(window).OnClick(Close);
        SetContent(window);

        // Takes the labels from the caller, so that the fields keep pointing at them and
        // UpdateBottomUI can set their text later.
        static Row CreateNumber(string icon, SKColor color, string name, Label count, Label total) =>
            Row(
                20,
                RoundIcon(icon, color, 84),
                Column(0, SmallText(name.UiLocalize()), Row(12, count, total)).AlignStart()
            );
    }

    protected override void OnOpen()
    {
        var tables = InitData!.Tables.AdventureManager;
        var rivals = tables
            .GetStageBase(AdventureStageType.Rival)
            .Take(MaxRivals)
            .Select(rival => CreateSlotData(rival, GetRemainingHp(rival.StageId) < 1))
            .ToList();
        // The season may be null. The legend's stage ID then falls back to 0 and the play count to
        // 1, and the legend's card is left out if no stage matches.
        var season = Adventures.GetCurrentSeasonAsset();
        int legendStage = season?.LegendStageId ?? 0;
        var legend = tables
            .GetStageBase(AdventureStageType.Legend)
            .FirstOrDefault(stage => stage.StageId == legendStage);
        // Each victory over the legend starts a new challenge, in which all bosses are back.
        UpdateTopUI((season?.LegendKillCount ?? 0) + 1);

        // The legend stands between two halves of the rivals.
        int left = (rivals.Count + 1) / 2;
        // Rounding up puts the odd rival on the left: 3 rivals give left = 2, so the row is two
        // rivals, the legend, one rival.
        foreach (var rival in rivals[..left])
            AddSlot(rival, isLegend: false);
        // Remaining health isn't enough to decide this for the legend, who can have full health
        // and still be locked, so IsAliveBoss is asked instead.
        if (legend != null)
            AddSlot(CreateSlotData(legend, !Adventures.IsAliveBoss(legendStage)), isLegend: true);
        foreach (var rival in rivals[left..])
            AddSlot(rival, isLegend: false);

        // Only normal stages count here, so bosses add nothing to the stage total or to the
        // highest possible number of stars.
        int stages = tables.GetStageBase(AdventureStageType.Normal).Count;
        UpdateBottomUI(
            Adventures.GetCurrentSeasonStageClearCount(),
            stages,
            Adventures.GetCurrentSeasonTotalStarCount(AdventureStageType.Normal),
            stages * AdventureRules.MaxStars
        );
    }

    protected override void OnClose() { }

    /// <param name="completed">
    /// Whether the boss can't be fought. This also applies to the legend until all rivals are defeated.
    /// </param>
    AdventureStatusRivalData CreateSlotData(AdventureStageBase stage, bool completed) =>
        new(stage.CharacterId, stage.MaxHp > 0 ? (float)GetRemainingHp(stage.StageId) / stage.MaxHp : 0, completed);

    /// <summary>
    /// A missing record, or one of another type, counts as 0 health, which makes a rival appear as
    /// defeated.
    /// </summary>
    int GetRemainingHp(int stageId) => (Adventures.GetStageRecord(stageId) as AdventureStageRecord)?.RemainHp ?? 0;

    /// <summary>
    /// The order of the calls decides the order of the cards.
    /// </summary>
    void AddSlot(AdventureStatusRivalData data, bool isLegend)
    {
        var slot = new AdventureStatusRivalSlot(isLegend);
        cards.With(slot);
        slot.SetData(data);
    }

    void UpdateTopUI(int playCount) => PlayCountLabel.Text = "ADVENTURE_STAGECHECK_PLAYTIME".UiLocalize(playCount);

    void UpdateBottomUI(int clearedStageCount, int totalStageCount, int earnedStarCount, int totalStarCount)
    {
        ClearedStageCount.Text = $"{clearedStageCount:N0}";
        TotalStageCount.Text = $"/ {totalStageCount:N0}";
        EarnedStarCount.Text = $"{earnedStarCount:N0}";
        TotalStarCount.Text = $"/ {totalStarCount:N0}";
    }
}

public sealed class AdventureStatusPopupInitData : PopupInitData;

public sealed class AdventureStatusPopupLoadingBlock : PopupLoadingBlock<AdventureStatusPopupInitData>;

/// <summary>The state of a boss in the status popup.</summary>
/// <param name="RivalHealthRate">The remaining health, from 0 to 1.</param>
/// <param name="RivalCompleted">
/// Whether the boss can't be fought, because of a defeat or because it's too early.
/// </param>
public sealed record AdventureStatusRivalData(
    int RivalCharacterID = 1,
    float RivalHealthRate = 1,
    bool RivalCompleted = false
);

/// <summary>Shows a boss and their health. Bosses who can't be fought are gray.</summary>
public sealed class AdventureStatusRivalSlot : SceneHostDynamicSlot<AdventureStatusRivalData, AdventureStatusRivalSlot>
{
    const float RivalSize = 236;
    const float LegendSize = 330;
    const float Padding = 18;
    /// <summary>
    /// Time the bar takes to move from full to the current health.
    /// </summary>
    const float BarSeconds = 0.8f;

    readonly StarFaceImage image;
    readonly Shape background = new(0, 0, Theme.BoxColor, Theme.Cards.LargeRadius);
    readonly Shape overlay;
    readonly Icon stateIcon;
    readonly Bar hpBar;
    readonly Label nameLabel = Text("");
    readonly Label hpLabel = Text("", Theme.FontSizes.Tab);
    readonly VL2LabelColorSet colors;

    /// <summary>
    /// Size and gold outline are fixed here, so a slot can't switch between rival and legend later;
    /// SetData changes only the content.
    /// </summary>
    public AdventureStatusRivalSlot(bool isLegend)
    {
        float size = isLegend ? LegendSize : RivalSize;
        image = new(size, size) { Radius = Theme.Cards.Radius };
        hpBar = ProgressBar(size, 1, new Gradient(90, (0, Theme.Rgb(0xff8f5f)), (1, Theme.Rgb(0xff3b5f))));
        stateIcon = new Icon("check", size * 0.5f);
        // The icon is a child of the overlay, so switching the overlay on or off in OnSetData does
        // the same to the icon.
        overlay = new Shape(size, size, Theme.TextColor.WithAlpha(0x99), Theme.Cards.Radius).With(stateIcon);
        colors = Object.Add<VL2LabelColorSet>();
        if (isLegend)
            background.Stroke = new(Theme.Cards.OutlineWidth, Theme.Gold);
        var column = Column(12, new Widget().Sized(size, size).With(image, overlay), nameLabel, hpBar, hpLabel)
            .Padded(Padding, Padding)
            .WithBackground(background);
        Object.Add<Stack>().With(column);
    }

    public override void OnSetData(AdventureStatusRivalData data)
    {
        // If the character is unknown, portrait and name stay as they were, while health and state
        // are still updated.
        if (VL2Util.Tables.CharacterManager.GetCharacterBase(data.RivalCharacterID) is { } star)
        {
            image.Show(star, costume: null);
            nameLabel.Text = star.Name;
        }
        image.Saturation = data.RivalCompleted ? 0 : 1;
        overlay.Object.Active = data.RivalCompleted;
        // Only visible on completed bosses. A legend at rate 1 who can't be fought yet gets the
        // lock, a rival at rate 0 the check.
        stateIcon.Name = data.RivalHealthRate > 0 ? "lock" : "check";
        colors.ApplyColorSet(nameLabel, data.RivalCompleted ? "COMPLETED" : "RIVAL");
        // Resets the bar to full first, so that the animation runs down to the current rate.
        hpBar.Value = 1;
        WidgetTweenProgressBar.Begin(hpBar.Object, BarSeconds, data.RivalHealthRate);
        // The rate is a fraction: 0.25 becomes 25.0%, and 0.0004 is rounded to 0.0%.
        hpLabel.Text = $"{data.RivalHealthRate * 100:F1}%";
    }
}
