using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A quest below its planet.</summary>
public sealed class StoryModeEpisodeQuestSlot : SceneHostDynamicSlot<MainQuestItemData, StoryModeEpisodeQuestSlot>
{
    const float Width = 345;
    const float Height = 132;
    const float Tile = 76;
    const float TitleWidth = 176;
    const float CheckSize = 38;

    static readonly Face plate = new(
        SKColors.White,
        Theme.Ink,
        new Shadow(7, 0, Theme.Rgb(0xd4cdec)),
        new Shadow(18, 30, Theme.Rgb(0x0b0624, 0x55))
    );

    readonly QuestTile number = new(Tile);
    readonly Label title = new()
    {
        Size = Theme.Text.Tab,
        Color = Theme.Ink,
        Width = TitleWidth,
        Height = Tile,
        Align = TextAlign.Left,
    };
    readonly Icon check = new("check", CheckSize, Theme.Good);
    readonly Mark newMark = Count("NEW");

    public override void OnSetData(MainQuestItemData data)
    {
        number.Show(data);
        title.Text = data.Data.MainQuestString?.TitleText ?? "";
        check.Alpha = data.IsClear ? 1 : 0;
        newMark.Object.Active = data.IsNew;
    }

    protected override void Build()
    {
        var back = new Shape { Radius = Theme.Cards.Radius };
        back.Wear(plate);
        Object.Add<Widget>().Sized(Width, Height);
        Object.With(
            Row(12, number, title, check).Sized(Width, Height).On(back).Then(OnClick),
            newMark.Inside(top: -14, right: -8)
        );
    }
}

/// <summary>A quest in the list beside its details. The chosen one is larger.</summary>
public sealed class StoryModeQuestListItemSlot : SceneHostDynamicSlot<MainQuestItemData, StoryModeQuestListItemSlot>
{
    const float Width = 640;
    const float Height = 122;
    const float ChosenWidth = 688;
    const float ChosenHeight = 138;
    const float Tile = 82;
    const float TitleWidth = 410;
    const float IconSize = 40;

    readonly QuestTile number = new(Tile);
    readonly Label title = new()
    {
        Size = Theme.Text.Message,
        Width = TitleWidth,
        Height = Tile,
        Align = TextAlign.Left,
    };
    readonly Icon state = new("", IconSize);
    readonly Mark newMark = Count("NEW");
    readonly Shape plate = new() { Radius = 32 };
    readonly Row row;

    public StoryModeQuestListItemSlot() => row = Row(22, Row(22, number, title), state).Padded(20, 0, 28, 0).On(plate);

    public bool IsChosen
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    }

    public override void OnSetData(MainQuestItemData data)
    {
        number.Show(data);
        title.Text = data.Data.MainQuestString?.TitleText ?? "";
        newMark.Object.Active = data.IsNew;
        ShowState();
    }

    protected override void Build()
    {
        Object.Add<Widget>();
        Object.With(row.Then(OnClick), newMark.Inside(top: -16, right: -10));
    }

    void ShowState()
    {
        bool isLocked = GetData().State == StageState.ST_LOCKED;
        var (width, height) = IsChosen ? (ChosenWidth, ChosenHeight) : (Width, Height);
        Object.Get<Widget>()!.SetSize(width, height);
        row.Spread(width).SetSize(width, height);
        plate.Wear(
            IsChosen ? Theme.Lists.ChosenRow
            : isLocked ? Theme.Lists.LockedRow
            : Theme.Lists.Row
        );
        title.Color = isLocked && !IsChosen ? SKColors.White : Theme.Ink;
        (state.Name, state.Color) =
            GetData().IsClear ? ("check", Theme.Good)
            : isLocked ? ("lock", Theme.Lists.Arrow)
            : ("next", Theme.Pink);
    }
}

/// <summary>The number of a quest, in the colour of how far it is.</summary>
public sealed class QuestTile : Shape
{
    readonly Label number;

    public QuestTile(float size)
        : base(size, size, null, 26) => this.With(number = Text("", Theme.Text.Input, SKColors.White));

    public void Show(MainQuestItemData quest)
    {
        number.Text = quest.Data.FormattedQuestNumber;
        Fill = quest.State switch
        {
            StageState.ST_COMPLETED => Theme.Good,
            StageState.ST_UNLOCKED => Theme.Go,
            _ => Theme.Rgb(0xa79dc6),
        };
    }
}
