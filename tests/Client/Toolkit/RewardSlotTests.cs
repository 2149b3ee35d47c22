/*
 * Checks that a MissionRewardSlot shows each kind of reward in the right part, with its name and
 * count, and that a tap opens the matching popup. The sample tables are loaded once, on first use,
 * and shared by the tests. For every test the constructor puts them and their texts into the
 * static fields of VL2Util and StringAccessor, and Dispose takes them out again. The slot reads
 * its data through these globals, so they must be set before a reward is made.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Rewards of the sample tables in their slot.</summary>
public sealed class RewardSlotTests : IDisposable
{
    static readonly Lazy<VL2DataManager> sample = new(static () =>
    {
        // Loading the tables replaces the accessors in StringAccessor. They are saved here and put
        // back below, so that the load itself changes nothing for other tests; only the UI texts
        // are kept, in words.
        var usual = (StringAccessor.IsOpened, StringAccessor.UI, StringAccessor.Popup);
        var tables = new VL2DataManager();
        tables.Load(new(TableForm.Texts, Repository.File("content/tables")));
        words = StringAccessor.UI;
        (StringAccessor.IsOpened, StringAccessor.UI, StringAccessor.Popup) = usual;
        return tables;
    });
    static IUIStringMapper words = null!;

    /// <summary>
    /// Field initializers run before the constructor body, so this still holds the mapper from
    /// before the test.
    /// </summary>
    readonly IUIStringMapper usualWords = StringAccessor.UI;
    readonly PopupWorld world = new();
    readonly MissionRewardSlot slot = new(named: true);

    public RewardSlotTests()
    {
        (VL2Util.tableDataManager, VL2Util.userDataManager) = (sample.Value, new());
        // The factory of sample fills words, so this line has to follow the read of sample.Value;
        // before it, words is null.
        StringAccessor.UI = words;
        SceneObject.Root.With(slot);
    }

    public void Dispose()
    {
        (VL2Util.tableDataManager, VL2Util.userDataManager) = (null, null);
        StringAccessor.UI = usualWords;
        world.Dispose();
    }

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
    public void EveryKindHasItsPart(RewardType type, int id, int value, string part, string name, string? count)
    {
        // A song is shown first, so that its part is already active. If the second change did not
        // hide it again, Assert.Single would find two parts.
        slot.OnPropertyChanged(VL2Util.MakeRewardData(RewardType.RT_SONG, 1, 1));
        slot.OnPropertyChanged(VL2Util.MakeRewardData(type, id, value));
        var shown = Assert.Single(Parts, static part => part.Object.Active);
        // A count is null if the part has no label or the label is inactive. One character expects
        // null and three expect "3", but a single unknown item still expects "1", with an empty
        // name.
        Assert.Equal(
            (part, name, count),
            (shown.GetType().Name, shown.Name!.Text, shown.Count is { Object.Active: true } label ? label.Text : null)
        );
        Assert.False(slot.RewardClaimed!.CheckObject!.Active);
    }

    [Fact]
    public void NoRewardHidesTheSlot()
    {
        slot.OnPropertyChanged(new RewardData());
        Assert.False(slot.Object.Active);
    }

    [Theory]
    [InlineData(true, true), InlineData(false, false)]
    public void WhatIsTakenHasACheck(bool taken, bool check)
    {
        slot.SetClaimed(taken);
        Assert.Equal(check, slot.RewardClaimed!.CheckObject!.Active);
    }

    [Theory]
    [InlineData(RewardType.RT_CHARACTER, 1, typeof(StarDetailInfoPopup))]
    [InlineData(RewardType.RT_CHARACTER_PIECE, 107, typeof(StarDetailInfoPopup))]
    [InlineData(RewardType.RT_COSTUME, 101, typeof(CostumeShopDetailPopup))]
    [InlineData(RewardType.RT_SONG, 2, typeof(MusicPreviewPopup))]
    [InlineData(RewardType.RT_ITEM, 1, null)]
    public void ATapTellsMore(RewardType type, int id, Type? popup)
    {
        slot.OnPropertyChanged(VL2Util.MakeRewardData(type, id, 1));
        // Only songs wait here. The loop gives up after 4000 rounds, which is at least 20 seconds
        // of real time and 80 seconds in the world.
        for (int i = 0; i < 4000 && type == RewardType.RT_SONG && !slot.RewardSong!.SongTexture!.Object.Active; i++)
        {
            Thread.Sleep(5); // its picture comes first
            world.Pass(0.02);
        }
        // Without a trigger nothing is clicked, which also satisfies the item case, where no popup
        // is expected.
        slot.Object.AllBelow<Trigger>().FirstOrDefault()?.Click();
        world.Pass();
        Assert.Equal(popup, SceneObject.Root.Below<Popup>()?.GetType());
        Assert.Empty(world.Errors);
    }

    /// <summary>A star who grows shows it at once: nothing is kept of her.</summary>
    [Fact]
    public void ARewardedStarIsAsHerTablesSay()
    {
        var grown = VL2Util.MakeRewardData(RewardType.RT_CHARACTER_DETAIL, 1, 1).GetStar()!;
        Assert.Equal(
            (5, 30, 3, StarPreview.NoInvenId),
            (grown.UserCharacter.Grade, grown.GetLevel(), grown.GetSkillLevel(), grown.UserCharacter.CharacterInvenId)
        );
        // The note is read before the change, because the star is expected to recalculate it:
        // three steps add 120, both to the note and to the bonus.
        int note = grown.GetNote();
        ((UserCharacter)grown.UserCharacter).StatUpLevel = 3;
        Assert.Equal((note + 120, 120), (grown.GetNote(), grown.GetNoteBonus()));
    }
}
