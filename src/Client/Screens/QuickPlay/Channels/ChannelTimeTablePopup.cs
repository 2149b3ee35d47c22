using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows when each event dungeon opens in the next days.</summary>
[LoadingBlockDefinition(typeof(ChannelTimeTablePopupLoadingBlock))]
public sealed class ChannelTimeTablePopup : DataPopup
{
    const float SheetWidth = 1080;
    const float SheetHeight = 900;
    const float InnerWidth = SheetWidth - 2 * Theme.Popups.SheetPaddingSide;
    const float ListHeight = 620;
    const int DefaultDayCount = 7;
    const float HiddenAlpha = 0.4f;

    readonly Label subTitle = SmallText("");
    readonly Label currentTime = Text("", Theme.FontSizes.Tab);
    readonly Label emptyMessage = Message("CHANNEL_TIMETABLE_EMPTY".UiLocalize(), InnerWidth, Theme.SecondaryTextColor);
    readonly VirtualList list = new(
        InnerWidth,
        ListHeight + 2 * Theme.ListGap,
        ChannelTimeTableSlot.RowHeight,
        static () => new ChannelTimeTableSlot(InnerWidth - Theme.Lists.ScrollBarWidth - Theme.Lists.ScrollBarGap)
    )
    {
        FadeHeight = Theme.ListGap,
    };
    readonly HashSet<string> hiddenTypes = [];
    IReadOnlyList<ChannelTimeContext> currentDataList = [];

    public override void OnInitialize()
    {
        int days = ServiceInfo.Instance.GetABTestInfoValue("CHANNEL_TIMETABLE_UNTIL_DAY", DefaultDayCount);
        subTitle.Text = "CHANNEL_TIMETABLE_SUBTITLE".UiLocalize(days);
        var now = ServerTimeHelper.GetTime();
        currentDataList = ChannelTimeContext.GetOpenings(
            InitData!.Player.QuickPlayManager.GetQuickDungeonList(),
            now,
            now.AddDays(days),
            InitData.Tables.CharacterManager.GetCharacterName
        );
        ApplyCurrentList();
    }

    protected override void OnOpen() => Run(UpdateCurrentTime());

    protected override void OnClose() { }

    protected override void Build()
    {
        var sheet = PopupSheet(
            SheetWidth,
            SheetHeight,
            Title("SOLO_TIMETABLE".UiLocalize()),
            Row(0, subTitle, currentTime).Spread(InnerWidth),
            new Row
            {
                Width = InnerWidth,
                Gap = Theme.ListGap,
                MainAlign = Align.Start,
            }.With([.. ChannelTypes.All.Select(CreateFilter)]),
            new Stack().Sized(InnerWidth, ListHeight).With(list, emptyMessage)
        );
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
    }

    IconLabel CreateFilter(string type)
    {
        var (icon, color) = ChannelTypes.GetIconAndColor(type);
        var chip = Chip(icon, type.UiLocalize(), color);
        return chip.OnClick(() =>
        {
            if (!hiddenTypes.Remove(type))
                hiddenTypes.Add(type);
            chip.Alpha = hiddenTypes.Contains(type) ? HiddenAlpha : 1;
            ApplyCurrentList();
        });
    }

    void ApplyCurrentList()
    {
        ChannelTimeContext[] shown = [.. currentDataList.Where(opening => !hiddenTypes.Contains(opening.Type))];
        list.Show(shown);
        emptyMessage.Object.Active = shown.Length == 0;
    }

    IEnumerator<object?> UpdateCurrentTime()
    {
        while (true)
        {
            currentTime.Text = ServerTimeHelper.GetTime().ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
            yield return Wait.Seconds(1);
        }
    }
}

public sealed class ChannelTimeTablePopupInitData : PopupInitData;

public sealed class ChannelTimeTablePopupLoadingBlock : PopupLoadingBlock<ChannelTimeTablePopupInitData>;

/// <summary>An opening of an event dungeon in the timetable. It is green while the event dungeon is open.</summary>
sealed class ChannelTimeTableSlot : SceneHostReuseSlot<ChannelTimeContext, ChannelTimeTableSlot>
{
    public const float RowHeight = 92;
    const float DotSize = 56;
    const float SidePadding = 20;
    const float TimeWidth = 260;

    readonly Shape background = new(0, 0, Theme.Lists.ListRow.Fill, Theme.Lists.ListRowRadius);
    readonly Shape dot = new(DotSize, DotSize, null, Shape.Round);
    readonly Icon icon = new("", DotSize * Theme.BadgeStyles.RoundIconGlyphFraction);
    readonly Label name = Text("", Theme.FontSizes.Tab);
    readonly Label star = SmallText("");
    readonly Label time = Text("", Theme.FontSizes.Tab);
    readonly RewardRow piece = new(DotSize) { TileFill = SkiaSharp.SKColors.White };
    readonly Row row;
    double secondsSinceUpdate;

    public ChannelTimeTableSlot(float width)
    {
        name.MaxWidth = width - DotSize - TimeWidth - 3 * SidePadding;
        row = new Row()
            .Spread(width)
            .Sized(width, RowHeight)
            .Padded(SidePadding, 0)
            .WithBackground(background)
            .With(Row(SidePadding, dot.With(icon), piece, Column(0, name, star).AlignStart()), time);
    }

    public override void OnSetData(ChannelTimeContext? opening)
    {
        if (opening == null)
            return;
        (icon.Name, dot.Fill) = ChannelTypes.GetIconAndColor(opening.Type);
        if (ChannelTypes.GetTextKey(opening.Type) is { } key)
            name.Text = key.UiLocalize().UnescapeNewLines().Replace('\n', ' ');
        bool isPiece = opening.Type == ChannelTypes.Piece;
        star.Object.Active = isPiece;
        piece.Object.Active = isPiece;
        dot.Object.Active = !isPiece;
        if (isPiece)
            piece.Show([VL2Util.MakeRewardData(RewardType.RT_CHARACTER_PIECE, opening.RewardId, 1)]);
        star.Text = opening.StarName;
        time.Text = opening.StartDateTime.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
        ShowRunning(opening);
    }

    protected override void Build() => Object.With(row);

    protected override void Frame()
    {
        secondsSinceUpdate += Clock.DeltaTime;
        if (secondsSinceUpdate >= 1 && GetData() is { } opening)
            ShowRunning(opening);
    }

    void ShowRunning(ChannelTimeContext opening)
    {
        secondsSinceUpdate = 0;
        bool isRunning = opening.IsRunningAt(ServerTimeHelper.GetTime());
        time.Color = isRunning ? Theme.BadgeStyles.FreeTextColor : Theme.TextColor;
        background.Fill = isRunning ? Theme.BadgeStyles.FreeColor : Theme.Lists.ListRow.Fill;
    }
}
