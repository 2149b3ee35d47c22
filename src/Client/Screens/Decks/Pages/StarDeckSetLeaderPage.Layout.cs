using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class StarDeckSetLeaderPage
{
    const float SlotStep = 440;

    readonly StarDeckSetLeaderSlot[] setLeaderSlot =
    [
        .. Enumerable
            .Range(1, StarDeckPresetData.Slots)
            .Select(static place => new StarDeckSetLeaderSlot((StatType)place)),
    ];

    protected override void Build()
    {
        var stage = new Widget();
        foreach (var (i, slot) in setLeaderSlot.Index())
            stage.With(slot.At((i - (setLeaderSlot.Length - 1) / 2f) * SlotStep, -30));
        Object.With(Backdrop(), stage, TopBar(RoundButton("back").Then(Hide), "DECK_LEADER_TITLE".UiLocalize()));
    }
}

/// <summary>A star who could lead: her whole figure, and at her feet what she would do for all.</summary>
public sealed class StarDeckSetLeaderSlot : SceneVL2Slot<DeckListItem?, StarDeckSetLeaderSlot>
{
    const float FigureWidth = 376;
    const float FigureHeight = FigureWidth * 1278 / 568;
    const float BoxWidth = 408;
    const float BoxHeight = 168;
    const float BoxInner = BoxWidth - 48;
    const float LightReach = 420;
    const float Chosen = 1.15f;
    const double Seconds = 0.2;
    static readonly SKColor shade = Theme.Rgb(0x8a80a8);

    readonly StatType statType;
    readonly Image figure = new() { Width = FigureWidth, Height = FigureHeight };
    readonly Spotlight light = new(LightReach);
    readonly Label name = Text("", Theme.Text.Message);
    readonly Label skillName = Text("", Theme.Text.Small, Theme.Stars.Lock);
    readonly Label skillDesc = new()
    {
        Size = Theme.Text.Chip,
        Color = Theme.SoftInk,
        Width = BoxInner,
        Overflow = Overflow.GrowDown,
        MaxLines = 3,
    };
    readonly Column box;
    readonly Widget nobody;

    public StarDeckSetLeaderSlot(StatType statType)
    {
        this.statType = statType;
        var notes = (PropertyType)(statType - 1);
        var place = Object.Add<Widget>().Sized(BoxWidth, FigureHeight);
        box = Column(
                4,
                Row(Theme.Buttons.IconGap, new Icon(notes.Icon(), Theme.Buttons.Icon, notes.Color()), name),
                skillName,
                skillDesc
            )
            .Sized(BoxWidth, BoxHeight)
            .On(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] });
        name.MaxWidth = skillName.MaxWidth = BoxInner - 40;
        nobody = new Shape(BoxWidth, BoxHeight, Theme.White(0x30), Theme.Cards.Radius).With(
            new Icon(notes.Icon(), Theme.Marks.GiftIcon, Theme.White(0x80))
        );
        place.With(
            light,
            figure,
            box.At(0, (BoxHeight - FigureHeight) / 2),
            nobody.At(0, (BoxHeight - FigureHeight) / 2)
        );
        Object.Add<Trigger>().Clicked.Add(OnClick);
    }

    /// <summary>A skill for this mode is described as it works here.</summary>
    public StageModeType StageMode { get; set; }

    public StatType GetStatType() => statType;

    public override void OnSetData(DeckListItem? item)
    {
        var star = item?.CharacterData;
        figure.Object.Active = box.Object.Active = star != null;
        nobody.Object.Active = star == null;
        if (star == null)
            return;
        CharacterDataExtension.ApplyFullImage(figure, star);
        name.ApplyName(star);
        skillName.ApplyLeaderSkillName(star);
        skillDesc.Color = skillDesc.ApplyLeaderSkillDesc(star.SkillData, star.GetSkillLevel(), StageMode)
            ? Theme.Stars.BrownInk
            : Theme.SoftInk;
    }

    /// <summary>Who leads is larger and stands in the light.</summary>
    public void ApplyLeaderType(StatType leader)
    {
        bool leads = leader == statType;
        light.Object.Active = leads && GetData()?.CharacterData != null;
        var (scale, color) = leads ? (Chosen, SKColors.White) : (1, shade);
        if (Object.ActiveInTree)
            this.ScaleTo(scale, Seconds);
        else
            Object.Scale = new(scale, scale, 1);
        if (figure.Object.ActiveInTree)
            figure.TintTo(color, Seconds); // an empty place has none
        else
            figure.Color = color;
    }
}
