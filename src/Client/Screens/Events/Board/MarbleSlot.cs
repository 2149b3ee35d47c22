using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A cell of the board game with its reward. From time to time, cells hop.</summary>
public sealed class MarbleSlot : Widget
{
    public const float CellWidth = 146;
    public const float CellHeight = 132;
    const float EdgeDepth = 14;
    const float BoxWidth = 94;
    const float BoxHeight = 88;
    const float RewardSize = 80;
    const float HopHeight = 16;
    const float BorderWidth = 7;

    static readonly SKColor[] colors =
    [
        Theme.Pink,
        Theme.Gold,
        Theme.Elements.Dance,
        Theme.SuccessColor,
        Theme.Gem,
        Theme.Elements.Session,
    ];

    readonly MissionRewardSlot slot = new() { Color = SKColors.White };
    readonly Label dummyLabel = new();
    readonly Shape tile;
    readonly Shape starBorder = new(
        CellWidth + 2 * BorderWidth,
        CellHeight + 2 * BorderWidth,
        null,
        Theme.Cards.Radius + BorderWidth
    )
    {
        Stroke = new(BorderWidth, SKColors.White),
        Shadows = [new(0, 30, Theme.Gold)],
        IsTouchable = false,
    };
    readonly AnimationPlayer boardAnimation;
    readonly int slotIndex;

    /// <param name="index">Index of the cell. The cell with index 0 is the start and shows no reward.</param>
    public MarbleSlot(int index)
    {
        slotIndex = index;
        SetSize(CellWidth, CellHeight);
        var color = colors[index % colors.Length];
        var fill = new Gradient(180, (0, Blend.Lerp(color, SKColors.White, 0.3f)), (1, color));
        tile = new(CellWidth, CellHeight, fill, Theme.Cards.Radius)
        {
            Shadows = [new(EdgeDepth, 0, Blend.Lerp(color, Theme.TextColor, 0.4f))],
        };
        slot.Scale = RewardSize / Theme.BadgeStyles.RewardSize;
        // The label is never shown. It only receives the name of the reward, for the balloon.
        slot.RewardItem?.Name = dummyLabel;
        slot.RewardCharacter?.Name = dummyLabel;
        slot.RewardCharacterPiece?.Name = dummyLabel;
        slot.RewardSong?.Name = dummyLabel;
        Widget content =
            index == 0
                ? CreateStartSign(Contrast.GetTextColor(fill))
                : new Shape(BoxWidth, BoxHeight, SKColors.White, 24).With(slot);
        this.With(tile.With(content), starBorder);
        slot.Object.Active = false;
        starBorder.Object.Active = false;
        boardAnimation = Object.Add<AnimationPlayer>();
        boardAnimation.Add(new Clip("Hop", 0.5).Slide(tile, default, new(0, HopHeight), Ease.ThereAndBack));
        Object.Add<Trigger>().Clicked.Add(() => OnMessageClick?.Invoke(slotIndex, dummyLabel.Text));
    }

    /// <summary>Called when the cell is clicked, with its index and the name of its reward.</summary>
    public Action<int, string>? OnMessageClick { get; set; }

    /// <summary>Whether the player's star stands on this cell.</summary>
    public bool HasStar
    {
        set => starBorder.Object.Active = value;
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

    static Column CreateStartSign(SKColor color) =>
        Column(2, new Icon("flag", 58, color), Text("EVENT_START".UiLocalize(), Theme.FontSizes.Tab, color));
}
