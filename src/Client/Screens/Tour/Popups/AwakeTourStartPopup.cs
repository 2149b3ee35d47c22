using Orrik.Host;

namespace Velmora;

/// <summary>Shows the stars who leave for a tour.</summary>
public sealed class AwakeTourStartPopup : SendOffPopup
{
    public static AwakeTourStartPopup Create(IReadOnlyList<CharacterData> stars, int originalGold, int usedGold) =>
        Create<AwakeTourStartPopup>(stars, originalGold, usedGold);

    protected override Widget CreateBackdrop() => new TourLandscape();
}
