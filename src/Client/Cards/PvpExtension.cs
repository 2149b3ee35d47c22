using Orrik.Host;

namespace Velmora;

/// <summary>Shows the badge of a player's tier in duels.</summary>
public static class PvpExtension
{
    const int MaxTier = 7;

    public static void SetPvpTierSprite(this Image? sprite, int tier) =>
        sprite?.SpriteName = $"tier_{(tier is >= 1 and <= MaxTier ? tier : 1)}";
}
