/*
 * Shows quests in two kinds of list: compact slots under the planets, and rows beside the detail
 * card, one of which can be selected. Both put a QuestTile in front of the title and derive their
 * look from the quest's state. The compact slot sets everything in OnSetData, whereas the list row
 * collects its state-dependent styling in UpdateStyle, because a change of either data or
 * selection affects it.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A quest of the current episode, displayed below the planets.</summary>
public sealed class StoryModeEpisodeQuestSlot : SceneHostDynamicSlot<MainQuestItemData, StoryModeEpisodeQuestSlot>
{
    const float Width = 345;
    const float Height = 132;
    const float TileSize = 76;
    const float TitleWidth = 176;
    const float CheckSize = 38;

    static readonly SurfaceStyle backgroundStyle = new(
        SKColors.White,
        Theme.TextColor,
        new Shadow(7, 0, Theme.Rgb(0xd4cdec)),
        new Shadow(18, 30, Theme.Rgb(0x0b0624, 0x55))
    );

    readonly QuestTile numberTile = new(TileSize);
    readonly Label title = new()
    {
        Size = Theme.FontSizes.Tab,
        Width = TitleWidth,
        Height = TileSize,
        Align = TextAlign.Left,
    };
    readonly Icon checkIcon = new("check", CheckSize, Theme.SuccessColor);
    readonly IconLabel newBadge = CountBadge("NEW");

    public override void OnSetData(MainQuestItemData data)
    {
        numberTile.Show(data);
        title.Text = data.Data.MainQuestString?.TitleText ?? "";
        title.Color = data.State == StageState.ST_LOCKED ? Theme.SecondaryTextColor : Theme.TextColor;
        // Hidden through Alpha rather than Active, so the icon remains part of the row and the
        // title does not depend on it for its place. The contents take 76 + 12 + 176 + 12 + 38 =
        // 314 of the 345 units.
        checkIcon.Alpha = data.IsClear ? 1 : 0;
        newBadge.Object.Active = data.IsNew;
    }

    protected override void Build()
    {
        var background = new Shape { Radius = Theme.Cards.Radius };
        background.ApplyStyle(backgroundStyle);
        // Gives the slot its own size; the badge is anchored to it and sticks out by 14 at the top
        // and 8 at the right.
        Object.Add<Widget>().Sized(Width, Height);
        Object.With(
            Row(12, numberTile, title, checkIcon).Sized(Width, Height).WithBackground(background).OnClick(OnClick),
            newBadge.AnchoredInParent(top: -14, right: -8)
        );
    }
}

/// <summary>A quest in the list beside <see cref="StoryQuestCard"/>. The selected one is larger.</summary>
public sealed class StoryModeQuestListItemSlot : SceneHostDynamicSlot<MainQuestItemData, StoryModeQuestListItemSlot>
{
    const float Width = 640;
    const float Height = 122;
    const float SelectedWidth = 688;
    const float SelectedHeight = 138;
    const float TileSize = 82;
    const float TitleWidth = 410;
    const float IconSize = 40;

    readonly QuestTile numberTile = new(TileSize);
    readonly Label title = new()
    {
        Size = Theme.FontSizes.Message,
        Width = TitleWidth,
        Height = TileSize,
        Align = TextAlign.Left,
    };
    readonly Icon stateIcon = new("", IconSize);
    readonly IconLabel newBadge = CountBadge("NEW");
    readonly Shape background = new() { Radius = 32 };
    /// <summary>
    /// Kept as a field because UpdateStyle resizes it whenever the selection changes.
    /// </summary>
    readonly Row row;

    public StoryModeQuestListItemSlot() =>
        row = Row(22, Row(22, numberTile, title), stateIcon).Padded(20, 0, 28, 0).WithBackground(background);

    /// <summary>
    /// The setter restyles the row at once and reads the quest's state for it, so the slot must
    /// have been built and given its data before.
    /// </summary>
    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            UpdateStyle();
        }
    }

    public override void OnSetData(MainQuestItemData data)
    {
        numberTile.Show(data);
        title.Text = data.Data.MainQuestString?.TitleText ?? "";
        newBadge.Object.Active = data.IsNew;
        // A slot can receive another quest while its selection stays the same, so the style has to
        // follow the new state here too.
        UpdateStyle();
    }

    protected override void Build()
    {
        // Added without a size, which UpdateStyle sets later. It must exist by then, as
        // UpdateStyle gets it without a null check.
        Object.Add<Widget>();
        Object.With(row.OnClick(OnClick), newBadge.AnchoredInParent(top: -16, right: -10));
    }

    /// <summary>
    /// Combines state and selection into size, background, colors and icon. Needs the data of the
    /// slot and the widget from Build.
    /// </summary>
    void UpdateStyle()
    {
        bool isLocked = GetData().State == StageState.ST_LOCKED;
        float width = IsSelected ? SelectedWidth : Width;
        float height = IsSelected ? SelectedHeight : Height;
        Object.Get<Widget>()!.SetSize(width, height);
        // The slot and the visible row must get the same size, or the badge would no longer sit on
        // the row's corner. Padding, gaps and contents need 624 units, so 16 are left to spread at
        // width 640 and 64 at 688.
        row.Spread(width).SetSize(width, height);
        var unselectedStyle = isLocked ? Theme.Lists.LockedRow : Theme.Lists.Row;
        // Selection wins over the lock: a selected locked quest has the selected background and,
        // below, the dark title. White is used only on the background of locked rows.
        background.ApplyStyle(IsSelected ? Theme.Lists.SelectedRow : unselectedStyle);
        title.Color = isLocked && !IsSelected ? SKColors.White : Theme.TextColor;
        // Selection has no influence on the icon. The last case covers open quests.
        var (iconName, iconColor) = GetData().State switch
        {
            StageState.ST_COMPLETED => ("check", Theme.SuccessColor),
            StageState.ST_LOCKED => ("lock", Theme.Lists.ArrowColor),
            _ => ("next", Theme.Pink),
        };
        stateIcon.Name = iconName;
        stateIcon.Color = iconColor;
    }
}

/// <summary>A tile with the number of a quest. Its color shows whether the quest is cleared, open or locked.</summary>
public sealed class QuestTile : Shape
{
    readonly Label number;

    /// <summary>
    /// The fill stays null until Show chooses it from the state of a quest.
    /// </summary>
    public QuestTile(float size)
        : base(size, size, null, 26) => this.With(number = Text("", Theme.FontSizes.Input, SKColors.White));

    public void Show(MainQuestItemData quest)
    {
        number.Text = quest.Data.FormattedQuestNumber;
        Fill = quest.State switch
        {
            StageState.ST_COMPLETED => Theme.SuccessColor,
            StageState.ST_UNLOCKED => Theme.PrimaryGradient,
            _ => Theme.LineColor,
        };
        // The number is white on the colored tiles, and takes the secondary text color on the
        // LineColor tile of a locked quest.
        number.Color = quest.State == StageState.ST_LOCKED ? Theme.SecondaryTextColor : SKColors.White;
    }
}
