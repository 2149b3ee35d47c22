using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Tells when which channel is open, for the days to come.</summary>
[LoadingBlockDefinition(typeof(ChannelTimeTablePopupLoadingBlock))]
public sealed class ChannelTimeTablePopup : DataPopup
{
    const float SheetWidth = 1080;
    const float SheetHeight = 900;
    const float Inner = SheetWidth - 2 * Theme.Popups.SheetSide;
    const float ListHeight = 620;
    const int UsualDays = 7;
    const float OffAlpha = 0.4f;

    readonly Label subTitle = Small("");
    readonly Label currentTime = Text("", Theme.Text.Tab);
    readonly Label empty = Message("CHANNEL_TIMETABLE_EMPTY".UiLocalize(), Inner, Theme.SoftInk);
    readonly LongList list = new(
        Inner,
        ListHeight,
        ChannelTimeTableSlot.RowHeight,
        static () => new ChannelTimeTableSlot(Inner - Theme.Lists.BarWidth - Theme.Lists.BarGap)
    );
    readonly HashSet<string> hidden = [];
    IReadOnlyList<ChannelTimeContext> currentDataList = [];

    public override void OnInitialize()
    {
        int days = ServiceInfo.Instance.GetABTestInfoValue("CHANNEL_TIMETABLE_UNTIL_DAY", UsualDays);
        subTitle.Text = "CHANNEL_TIMETABLE_SUBTITLE".UiLocalize(days);
        var (now, tables) = (ServerTimeHelper.GetTime(), InitData!.Tables.CharacterManager);
        currentDataList = ChannelTimeContext.ListUntil(
            InitData.Player.QuickPlayManager.GetQuickDungeonList(),
            now,
            now.AddDays(days),
            tables.GetCharacterName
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
            Row(0, subTitle, currentTime).Spread(Inner),
            Row(Theme.ListGap, [.. ChannelKinds.All.Select(Filter)]),
            new Stack().Sized(Inner, ListHeight).With(list, empty)
        );
        CloseButton(sheet).Then(Close);
        Dress(sheet);
    }

    Mark Filter(string kind)
    {
        var (icon, color) = ChannelKinds.LookOf(kind);
        var chip = Chip(icon, kind.UiLocalize(), color);
        return chip.Then(() =>
        {
            if (!hidden.Remove(kind))
                hidden.Add(kind);
            chip.Alpha = hidden.Contains(kind) ? OffAlpha : 1;
            ApplyCurrentList();
        });
    }

    void ApplyCurrentList()
    {
        ChannelTimeContext[] shown = [.. currentDataList.Where(opening => !hidden.Contains(opening.Type))];
        list.Show(shown);
        empty.Object.Active = shown.Length == 0;
    }

    IEnumerator<object?> UpdateCurrentTime()
    {
        for (; ; )
        {
            currentTime.Text = ServerTimeHelper.GetTime().ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
            yield return Wait.Seconds(1);
        }
    }
}

public sealed class ChannelTimeTablePopupInitData : PopupInitData;

public sealed class ChannelTimeTablePopupLoadingBlock : PopupLoadingBlock<ChannelTimeTablePopupInitData>;

/// <summary>An opening of a channel; it is green while it runs.</summary>
sealed class ChannelTimeTableSlot : SceneHostReuseSlot<ChannelTimeContext, ChannelTimeTableSlot>
{
    public const float RowHeight = 92;
    const float DotSize = 56;
    const float Side = 20;
    const float TimeWidth = 260;

    readonly Shape plate = new(0, 0, Theme.Lists.Line.Fill, Theme.Lists.LineRadius);
    readonly Shape dot = new(DotSize, DotSize, null, Shape.Round);
    readonly Icon icon = new("", DotSize * Theme.Marks.DotIcon);
    readonly Label name = Text("", Theme.Text.Tab);
    readonly Label star = Small("");
    readonly Label time = Text("", Theme.Text.Tab);
    readonly GiftLine piece = new(DotSize);
    readonly Row row;
    double sinceShown;

    public ChannelTimeTableSlot(float width)
    {
        name.MaxWidth = width - DotSize - TimeWidth - 3 * Side;
        row = new Row()
            .Spread(width)
            .Sized(width, RowHeight)
            .Padded(Side, 0)
            .On(plate)
            .With(Row(Side, dot.With(icon), piece, Column(0, name, star).AlignStart()), time);
    }

    public override void OnSetData(ChannelTimeContext? opening)
    {
        if (opening == null)
            return;
        (icon.Name, dot.Fill) = ChannelKinds.LookOf(opening.Type);
        if (ChannelKinds.TextKeyOf(opening.Type) is { } key)
            name.Text = key.UiLocalize().WithLines().Replace('\n', ' ');
        bool isPiece = opening.Type == ChannelKinds.Piece;
        star.Object.Active = piece.Object.Active = isPiece;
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
        if ((sinceShown += Clock.Delta) >= 1 && GetData() is { } opening)
            ShowRunning(opening);
    }

    void ShowRunning(ChannelTimeContext opening)
    {
        sinceShown = 0;
        bool isRunning = opening.IsRunningAt(ServerTimeHelper.GetTime());
        time.Color = isRunning ? Theme.Marks.FreeInk : Theme.Ink;
        plate.Fill = isRunning ? Theme.Marks.Free : Theme.Lists.Line.Fill;
    }
}
