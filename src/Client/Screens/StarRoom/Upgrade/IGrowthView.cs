namespace Velmora;

/// <summary>The price of an improvement with the checked helpers, and whether it is possible.</summary>
/// <param name="Price">Price in gold.</param>
/// <param name="IsReady">Whether the checked helpers are sufficient.</param>
/// <param name="IsFull">Whether further helpers would have no effect.</param>
readonly record struct GrowthOffer(int Price, bool IsReady, bool IsFull);

/// <summary>
/// One kind of improvement. The view is a card on the <see cref="StarRoomSceneStarUpgradePage"/>, where the player
/// checks the helpers, the stars that are used up for it.
/// </summary>
interface IGrowthView
{
    /// <summary>Maximum number of checked helpers.</summary>
    int MaxHelpers { get; }

    /// <summary>Text of the button.</summary>
    string ButtonText { get; }

    /// <summary>Shows the current state of the star, without any helpers.</summary>
    void Show();

    /// <summary>Updates the preview after the player has checked or unchecked a helper.</summary>
    GrowthOffer OnCheckCharacter(IReadOnlyList<ReuseCharacterSlotData> helpers);

    /// <summary>
    /// Starts the improvement after the player has pressed the button. The view has to call
    /// <see cref="StarRoomSceneStarUpgradePage.EndGrowth"/> at the end, even if the player cancels or the request
    /// fails.
    /// </summary>
    void Grow(IReadOnlyList<ReuseCharacterSlotData> helpers, int price);
}
