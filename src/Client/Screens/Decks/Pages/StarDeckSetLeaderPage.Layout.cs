using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class StarDeckSetLeaderPage
{
    const float SlotStep = 456;

    readonly StarDeckSetLeaderSlot[] setLeaderSlot =
    [
        .. Enumerable
            .Range(1, StarDeckPresetData.Slots)
            .Select(static statType => new StarDeckSetLeaderSlot((StatType)statType)),
    ];

    protected override void Build()
    {
        var slots = new Widget();
        foreach (var (i, slot) in setLeaderSlot.Index())
            slots.With(slot.At((i - (setLeaderSlot.Length - 1) / 2f) * SlotStep, -30));
        Object.With(
            BlurredBackground(),
            slots,
            TopBar(RoundButton("back").OnClick(Hide), "DECK_LEADER_TITLE".UiLocalize())
        );
    }
}

/// <summary>A star who can be selected as the leader: her full image, and below it her name and leader skill.</summary>
public sealed class StarDeckSetLeaderSlot : SceneVL2Slot<DeckListItem?, StarDeckSetLeaderSlot>
{
    const float FigureWidth = 376;
    const float FigureHeight = FigureWidth * StarPortrait.HeightToWidth;
    const float BoxWidth = 408;
    const float BoxHeight = 168;
    const float BoxInnerWidth = BoxWidth - 48;
    const float LightRadius = 420;
    const float LeaderScale = 1.15f;
    const double TransitionSeconds = 0.2;
    static readonly SKColor shadeColor = Theme.Rgb(0x8a80a8);

    readonly StatType statType;
    readonly Image figure = new() { Width = FigureWidth, Height = FigureHeight };
    readonly Spotlight light = new(LightRadius);
    readonly Label name = Text("", Theme.FontSizes.Message);
    readonly Label skillName = Text("", Theme.FontSizes.Small, Theme.Stars.LockColor);
    readonly Label skillDesc = new()
    {
        Size = Theme.FontSizes.Chip,
        Color = Theme.SecondaryTextColor,
        Width = BoxInnerWidth,
        Overflow = Overflow.GrowVertically,
        MaxLines = 3,
    };
    readonly Column box;
    readonly Widget emptyBox;

    public StarDeckSetLeaderSlot(StatType statType)
    {
        this.statType = statType;
        var noteType = statType.ToProperty();
        var root = Object.Add<Widget>().Sized(BoxWidth, FigureHeight);
        box = Column(
                4,
                Row(
                    Theme.Buttons.IconGap,
                    new Icon(noteType.GetIcon(), Theme.Buttons.IconSize, noteType.GetColor()),
                    name
                ),
                skillName,
                skillDesc
            )
            .Sized(BoxWidth, BoxHeight)
            .WithBackground(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] });
        name.MaxWidth = skillName.MaxWidth = BoxInnerWidth - 40;
        emptyBox = new Shape(BoxWidth, BoxHeight, Theme.White(0x30), Theme.Cards.Radius).With(
            new Icon(noteType.GetIcon(), Theme.BadgeStyles.RewardIconSize, Theme.White(0x80))
        );
        root.With(
            light,
            figure,
            box.At(0, (BoxHeight - FigureHeight) / 2),
            emptyBox.At(0, (BoxHeight - FigureHeight) / 2)
        );
        Object.Add<Trigger>().Clicked.Add(OnClick);
    }

    /// <summary>
    /// Mode of the stage. Some leader skills have another effect in a certain mode, which the description shows.
    /// </summary>
    public StageModeType StageMode { get; set; }

    public StatType GetStatType() => statType;

    public override void OnSetData(DeckListItem? item)
    {
        var star = item?.CharacterData;
        figure.Object.Active = box.Object.Active = star != null;
        emptyBox.Object.Active = star == null;
        if (star == null)
            return;
        CharacterDataExtension.ApplyFullImage(figure, star);
        name.ApplyName(star);
        skillName.ApplyLeaderSkillName(star);
        skillDesc.Color = skillDesc.ApplyLeaderSkillDesc(star.SkillData, star.GetSkillLevel(), StageMode)
            ? Theme.Stars.BrownTextColor
            : Theme.SecondaryTextColor;
    }

    /// <summary>Enlarges and lights the star if she leads the deck. Otherwise, she is smaller and darker.</summary>
    public void ApplyLeaderType(StatType leader)
    {
        bool isLeader = leader == statType;
        light.Object.Active = isLeader && GetData()?.CharacterData != null;
        float scale = isLeader ? LeaderScale : 1;
        var color = isLeader ? SKColors.White : shadeColor;
        if (Object.ActiveInHierarchy)
            this.ScaleTo(scale, TransitionSeconds);
        else
            Object.Scale = new(scale, scale, 1);
        // The image is hidden if the slot is empty.
        if (figure.Object.ActiveInHierarchy)
            figure.TintTo(color, TransitionSeconds);
        else
            figure.Color = color;
    }
}
