/*
 * Feeds rewards into one MissionRewardSlot and checks which part becomes visible, what it says,
 * whether it is ticked and which popup a click opens. The constructor points global tables, user
 * data and texts to sample data and then adds the slot to the scene root; Dispose undoes this. The
 * last test needs no slot and reads the values of a rewarded star directly.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Slots that show rewards from the sample tables.</summary>
public sealed class RewardSlotTests : IDisposable
{
    /// <summary>
    /// Read in an initializer because these run before the constructor body, which replaces the
    /// texts.
    /// </summary>
    readonly IUIStringMapper originalStrings = StringAccessor.UI;
    readonly PopupFixture fixture = new();
    readonly MissionRewardSlot slot = new(showName: true);

    public RewardSlotTests()
    {
        // The reward data and names that the tests expect come from these globals, so they are set
        // before the slot joins the scene.
        VL2Util.tableDataManager = PlayerFixture.Tables;
        VL2Util.userDataManager = new();
        StringAccessor.UI = PlayerFixture.Texts.UI;
        RewardDetails.Connect();
        SceneObject.Root.With(slot);
    }

    public void Dispose()
    {
        VL2Util.tableDataManager = null;
        VL2Util.userDataManager = null;
        StringAccessor.UI = originalStrings;
        fixture.Dispose();
    }

    /// <summary>
    /// Read anew on each access. The tests use it to prove that exactly one of the four parts is
    /// active.
    /// </summary>
    RewardPart[] Parts => [slot.RewardCharacter!, slot.RewardCharacterPiece!, slot.RewardItem!, slot.RewardSong!];

    [Theory]
    [InlineData(RewardType.RT_CHARACTER, 1, 1, "RewardCharacterPart", "Mira", null)]
    [InlineData(RewardType.RT_CHARACTER, 1, 3, "RewardCharacterPart", "Mira", "3")]
    [InlineData(RewardType.RT_CHARACTER_DETAIL, 1, 1, "RewardCharacterPart", "Suni", null)]
    [InlineData(RewardType.RT_COSTUME, 101, 1, "RewardCharacterPart", "Lantern Princess", null)]
    [InlineData(RewardType.RT_CHARACTER_PIECE, 107, 20, "RewardCharacterPiece", "Wren", "20")]
    [InlineData(RewardType.RT_SONG, 2, 1, "RewardSong", "Saturn Sugar", null)]
    [InlineData(RewardType.RT_GOLD, 0, 12_000, "RewardItem", "Gold", "12,000")]
    [InlineData(RewardType.RT_MILEAGE, 0, 5, "RewardItem", "", "5")]
    [InlineData(RewardType.RT_ITEM, 1, 3, "RewardItem", "Super casting ticket", "3")]
    [InlineData(RewardType.RT_CONTENTS, 1, 1, "RewardItem", "", null)]
    [InlineData(RewardType.RT_ITEM, 999_999, 1, "RewardItem", "", "1")]
    public void Each_type_of_reward_is_shown_by_its_own_part(
        RewardType type,
        int id,
        int value,
        string part,
        string name,
        string? count
    )
    {
        // A song is shown first so that the slot has to switch. If the song part stayed active,
        // Assert.Single would find two parts for the other types.
        slot.OnPropertyChanged(VL2Util.MakeRewardData(RewardType.RT_SONG, 1, 1));
        slot.OnPropertyChanged(VL2Util.MakeRewardData(type, id, value));
        var shown = Assert.Single(Parts, static part => part.Object.Active);
        // A hidden count label is reported as null. One character gives null but three give "3",
        // whereas a single item still gives "1", even for the unknown id 999,999, whose name is
        // empty.
        Assert.Equal(
            (part, name, count),
            (shown.GetType().Name, shown.Name!.Text, shown.Count is { Object.Active: true } label ? label.Text : null)
        );
        Assert.False(slot.RewardClaimed!.CheckObject!.Active);
    }

    [Fact]
    public void A_slot_without_a_reward_is_hidden()
    {
        slot.OnPropertyChanged(new RewardData());
        Assert.False(slot.Object.Active);
    }

    [Theory]
    [InlineData(true, true), InlineData(false, false)]
    public void A_claimed_reward_is_ticked(bool isClaimed, bool isTicked)
    {
        slot.SetClaimed(isClaimed);
        Assert.Equal(isTicked, slot.RewardClaimed!.CheckObject!.Active);
    }

    [Theory]
    [InlineData(RewardType.RT_CHARACTER, 1, typeof(StarDetailInfoPopup))]
    [InlineData(RewardType.RT_CHARACTER_PIECE, 107, typeof(StarDetailInfoPopup))]
    [InlineData(RewardType.RT_COSTUME, 101, typeof(CostumeShopDetailPopup))]
    [InlineData(RewardType.RT_SONG, 2, typeof(MusicPreviewPopup))]
    [InlineData(RewardType.RT_ITEM, 1, null)]
    public void A_click_opens_the_details_of_the_reward(RewardType type, int id, Type? popup)
    {
        // A song's click is held back until its texture is active. The loop sleeps in real time
        // and gives up after 4000 rounds of 5 ms, about 20 seconds; for other types it ends at
        // once.
        slot.OnPropertyChanged(VL2Util.MakeRewardData(type, id, 1));
        for (int i = 0; i < 4000 && type == RewardType.RT_SONG && !slot.RewardSong!.SongTexture!.Object.Active; i++)
        {
            Thread.Sleep(5); // Its image has to be loaded first.
            fixture.Advance(0.02);
        }
        // A slot without a trigger is allowed here, and then nothing is clicked. The row for an
        // item expects no popup.
        slot.Object.FindAllInChildren<Trigger>().FirstOrDefault()?.Click();
        fixture.Advance();
        Assert.Equal(popup, SceneObject.Root.FindInChildren<Popup>()?.GetType());
        Assert.Empty(fixture.Errors);
    }

    /// <summary>Her values are calculated on each access, so an improvement is visible at once.</summary>
    [Fact]
    public void A_rewarded_star_has_the_values_from_the_tables()
    {
        var star = VL2Util.MakeRewardData(RewardType.RT_CHARACTER_DETAIL, 1, 1).GetStar()!;
        Assert.Equal(
            (5, 30, 3, CharacterDataFactory.NoInvenId),
            (star.UserCharacter.Grade, star.GetLevel(), star.GetSkillLevel(), star.UserCharacter.CharacterInvenId)
        );
        // The note value is kept before the level changes, so the check covers the increase of 120
        // on the same star object, without building the reward again.
        int note = star.GetNote();
        ((UserCharacter)star.UserCharacter).StatUpLevel = 3;
        Assert.Equal((note + 120, 120), (star.GetNote(), star.GetNoteBonus()));
    }
}
