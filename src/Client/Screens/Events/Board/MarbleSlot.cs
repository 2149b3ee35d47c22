using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A cell of the board with what it brings. It hops now and then.</summary>
public sealed class MarbleSlot : Widget
{
    public const float CellWidth = 146;
    public const float CellHeight = 132;
    const float Edge = 14;
    const float BoxWidth = 94;
    const float BoxHeight = 88;
    const float GiftSize = 80;
    const float HopHeight = 16;
    const float Ring = 7;

    static readonly SKColor[] colors =
    [
        Theme.Pink,
        Theme.Gold,
        Theme.Elements.Dance,
        Theme.Good,
        Theme.Gem,
        Theme.Elements.Session,
    ];

    readonly MissionRewardSlot slot = new() { Color = SKColors.White };
    readonly Label dummyLabel = new();
    readonly Shape tile;
    readonly Shape ring = new(CellWidth + 2 * Ring, CellHeight + 2 * Ring, null, Theme.Cards.Radius + Ring)
    {
        Stroke = new(Ring, SKColors.White),
        Shadows = [new(0, 30, Theme.Gold)],
        Touchable = false,
    };
    readonly ClipPlayer boardAnimation;
    readonly int slotIndex;

    /// <param name="index">From 0, where the board begins.</param>
    public MarbleSlot(int index)
    {
        slotIndex = index;
        SetSize(CellWidth, CellHeight);
        var color = colors[index % colors.Length];
        tile = new(
            CellWidth,
            CellHeight,
            new Gradient(180, (0, Blend.Mix(color, SKColors.White, 0.3f)), (1, color)),
            Theme.Cards.Radius
        )
        {
            Shadows = [new(Edge, 0, Blend.Mix(color, Theme.Ink, 0.4f))],
        };
        slot.Object.Scale = new(GiftSize / Theme.Marks.Gift);
        foreach (
            var part in (RewardPart?[])
                [slot.RewardItem, slot.RewardCharacter, slot.RewardCharacterPiece, slot.RewardSong]
        )
            part?.Name = dummyLabel;
        this.With(
            tile.With(
                index == 0
                    ? Column(2, new Icon("flag", 58), Text("EVENT_START".UiLocalize(), Theme.Text.Tab, SKColors.White))
                    : new Shape(BoxWidth, BoxHeight, SKColors.White, 24).With(slot)
            ),
            ring
        );
        slot.Object.Active = ring.Object.Active = false;
        boardAnimation = Object.Add<ClipPlayer>();
        boardAnimation.Add(new Clip("Hop", 0.5).Slide(tile, default, new(0, HopHeight), Ease.ThereAndBack));
        Object.Add<Trigger>().Clicked.Add(() => OnMessageClick?.Invoke(slotIndex, dummyLabel.Text));
    }

    /// <summary>Told its number and the name of what it brings.</summary>
    public Action<int, string>? OnMessageClick { get; set; }

    /// <summary>The player stands here.</summary>
    public bool IsTaken
    {
        set => ring.Object.Active = value;
    }

    public void Init(IReadOnlyList<Reward>? rewards)
    {
        if (rewards is [var first, ..])
            Init(VL2Util.MakeRewardData(first));
    }

    public void Init(RewardData rewardData)
    {
        slot.Object.Active = true;
        slot.OnPropertyChanged(rewardData);
    }

    public void Hop() => boardAnimation.Play();
}
