using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// The button of a costume in the shop, among the costumes of the player's own star, and in a popup without buttons.
/// </summary>
public sealed class CostumeButtonTests : IDisposable
{
    // IDs of costumes.
    const int Everyday = 1;
    const int Awakened = 2;
    const int Lantern = 101;

    readonly PlayerFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    public enum Offer
    {
        None,
        Sale,
        Closed,
        WithoutPrice,
        UsedUp,
    }

    [Theory]
    // In the shop, costumes can't be put on.
    [InlineData(false, Lantern, Offer.Sale, false, CostumeButton.Buy)]
    [InlineData(false, Lantern, Offer.Sale, true, CostumeButton.Own)]
    [InlineData(false, Lantern, Offer.UsedUp, false, CostumeButton.Own)]
    [InlineData(false, Lantern, Offer.Closed, false, CostumeButton.Expired)]
    [InlineData(false, Lantern, Offer.WithoutPrice, false, CostumeButton.NotForSale)]
    [InlineData(false, Lantern, Offer.None, false, CostumeButton.NotForSale)]
    [InlineData(false, Everyday, Offer.None, false, CostumeButton.None)]
    [InlineData(false, Awakened, Offer.None, false, CostumeButton.None)]
    // Among the costumes of the player's star, who is not awakened and wears her everyday costume.
    [InlineData(true, Everyday, Offer.None, false, CostumeButton.Wearing)]
    [InlineData(true, Awakened, Offer.None, false, CostumeButton.NeedAwake)]
    [InlineData(true, Lantern, Offer.Closed, true, CostumeButton.PutOn)]
    [InlineData(true, Lantern, Offer.Sale, false, CostumeButton.Buy)]
    public void The_button_matches_the_offer_and_what_the_player_owns(
        bool isWardrobe,
        int costume,
        Offer offer,
        bool isOwned,
        CostumeButton expected
    )
    {
        Assert.Equal(expected, CreateCostume(isWardrobe, costume, offer, isOwned, isHidden: false).Button);
        if (isWardrobe)
            Assert.Equal(CostumeButton.None, CreateCostume(isWardrobe, costume, offer, isOwned, isHidden: true).Button);
    }

    /// <summary>For example, a star whom a story has lent to the player.</summary>
    [Theory]
    [InlineData(Awakened, Offer.None, false, CostumeButton.None)]
    [InlineData(Lantern, Offer.Sale, false, CostumeButton.Buy)]
    [InlineData(Lantern, Offer.Sale, true, CostumeButton.Own)]
    public void A_star_whom_the_player_does_not_own_cannot_change_her_costume(
        int costume,
        Offer offer,
        bool isOwned,
        CostumeButton expected
    )
    {
        var item = CreateCostume(
            isWardrobe: true,
            costume,
            offer,
            isOwned,
            isHidden: false,
            star: CharacterDataFactory.NoInvenId
        );
        Assert.Equal(expected, item.Button);
    }

    static CostumeShopItemData CreateCostume(
        bool isWardrobe,
        int costume,
        Offer offer,
        bool isOwned,
        bool isHidden,
        int star = 5
    ) =>
        new()
        {
            CharacterData = CharacterDataFactory.Create(
                new UserCharacter
                {
                    CharacterId = 1,
                    CharacterInvenId = isWardrobe ? star : CharacterDataFactory.NoInvenId,
                    Grade = 3,
                    Level = 1,
                    SkillLevel = 1,
                    TypeLevel = 1,
                    CostumeId = 1,
                },
                PlayerFixture.Tables
            ),
            CostumeBase = PlayerFixture.Tables.CostumeManager.GetCostume(costume)!,
            ShopItemData =
                offer == Offer.None
                    ? null
                    : new()
                    {
                        PackageBase = new()
                        {
                            PaymentType = offer == Offer.WithoutPrice ? PaymentType.None : PaymentType.Cash,
                            Cost = 300,
                        },
                        PackageCycleBase = offer == Offer.Closed ? new() { DayOfWeek = "NNNNNNN" } : null,
                        UserPackageCycleRecord = offer == Offer.UsedUp ? new() { LimitCount = 1, Count = 1 } : null,
                    },
            StarRoomMode = isWardrobe,
            ForceHideButton = isHidden,
            HaveCostumeId = _ => isOwned,
        };
}
