using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A coin of the market with its name, and how many of it the player has. It hops when the player receives one.
/// </summary>
public sealed class TradeCoin : Row
{
    const float BoxHeight = 106;
    const float SidePadding = 20;
    const float ImageSize = 80;
    const float CountSize = 38;
    const float HopHeight = 30;

    readonly ItemViewModel viewModel = new();
    readonly Image image = new() { Width = ImageSize, Height = ImageSize };
    readonly Label name = SmallText("");
    readonly Label count = Text("", CountSize);
    readonly AnimationPlayer hopAnimation;

    public TradeCoin(float width)
    {
        Gap = SidePadding;
        MainAlign = Align.Start;
        name.MaxWidth = width - ImageSize - 3 * SidePadding;
        this.Sized(width, BoxHeight)
            .Padded(SidePadding, 0)
            .WithBackground(new(0, 0, Theme.Missions.SheetColor, Theme.Cards.BoxRadius))
            .With(new Widget().Sized(ImageSize, ImageSize).With(image), Column(0, name, count).AlignStart());
        hopAnimation = Object.Add<AnimationPlayer>();
        hopAnimation.Add(
            new Clip("Hop", 0.5)
                .Slide(image, default, new(0, HopHeight), Ease.OutQuad, (0, 0.2))
                .Slide(image, new(0, HopHeight), default, Ease.OutBounce, (0.2, 0.5))
                .Scale(image, 1, 1.15f, Ease.ThereAndBack, (0, 0.4))
        );
    }

    public int ItemId { get; private set; }

    public void Show(int itemId)
    {
        ItemId = itemId;
        int amount = VL2Util.User.ItemManager.GetItem(itemId).Count;
        var coin = VL2Util.MakeRewardData(RewardType.RT_ITEM, itemId, amount);
        if (coin.IconPathBase is { } icon)
            viewModel.ApplyItemSprite(image, icon);
        viewModel.ApplyItemName(name, coin.ItemBase?.Name);
        viewModel.ApplyItemValue(count, amount);
    }

    public void PlayEffectAnimation() => hopAnimation.Play();
}
