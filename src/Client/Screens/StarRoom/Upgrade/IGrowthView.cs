namespace Velmora;

/// <summary>What ticked helpers cost and bring.</summary>
/// <param name="IsReady">She can grow with them.</param>
/// <param name="IsFull">More of them would be of no use.</param>
readonly record struct GrowthOffer(int Price, bool IsReady, bool IsFull);

/// <summary>One way in which a star grows. It stands as a card at her feet; who helps is chosen on the page.</summary>
interface IGrowthView
{
    /// <summary>The most helpers that can be ticked.</summary>
    int MaxHelpers { get; }

    /// <summary>The word on the button.</summary>
    string ButtonText { get; }

    /// <summary>Shows her as she is now; nobody is ticked.</summary>
    void Show();

    /// <summary>Shows what would become of her, after a helper was ticked or no longer is.</summary>
    GrowthOffer OnCheckCharacter(IReadOnlyList<ReuseCharacterSlotData> helpers);

    /// <summary>
    /// The player has pressed the button. On every way out it gives that back, with
    /// <see cref="StarRoomSceneStarUpgradePage.EndGrowth"/>.
    /// </summary>
    void Grow(IReadOnlyList<ReuseCharacterSlotData> helpers, int price);
}
