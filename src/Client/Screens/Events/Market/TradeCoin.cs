using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A coin of the market and how many of it the player has. It hops when the player receives one.</summary>
public sealed class TradeCoin : Widget
{
    const float Size = 118;
    const float HopHeight = 30;

    readonly RewardRow coin = new(Size);
    readonly AnimationPlayer hopAnimation;

    public TradeCoin()
    {
        SetSize(Size, Size);
        this.With(coin);
        hopAnimation = Object.Add<AnimationPlayer>();
        hopAnimation.Add(
            new Clip("Hop", 0.5)
                .Slide(coin, default, new(0, HopHeight), Ease.OutQuad, (0, 0.2))
                .Slide(coin, new(0, HopHeight), default, Ease.OutBounce, (0.2, 0.5))
                .Scale(coin, 1, 1.15f, Ease.ThereAndBack, (0, 0.4))
        );
    }

    public int ItemId { get; private set; }

    public void Show(int itemId)
    {
        ItemId = itemId;
        coin.Show([new Reward(RewardType.RT_ITEM, itemId, VL2Util.User.ItemManager.GetItem(itemId).Count)]);
    }

    public void PlayEffectAnimation() => hopAnimation.Play();
}
