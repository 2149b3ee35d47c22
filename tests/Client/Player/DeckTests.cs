/*
 * Tests a VLUDeckManager that works on the account and the stars of a StarFixture. The constructor
 * initializes it with the tables and supplies five stars, which the tests address by the inventory
 * IDs 1 to 5. Decks arrive as server replies through ApplyDeck and ApplyPreset or slot by slot
 * through SetDeckCharacter, and are read back with GetDeck, GetLeaderType and the methods for
 * notes and power. The slots are ordered tap, long, slide, flick, and this order also decides who
 * leads after the leader is gone.
 */
using Velmora.Data;
using static Velmora.Tests.StarFixture;

namespace Velmora.Tests;

public sealed class DeckTests : IDisposable
{
    readonly StarFixture fixture = new();
    readonly VLUDeckManager decks;

    public DeckTests()
    {
        decks = new(fixture.Account, fixture.Stars);
        decks.Initialize(fixture.Tables.CharacterManager, fixture.Tables.SkillManager);
        // One star more than a deck has slots, so that star 5 can be in a preset without being in
        // the current deck.
        fixture.SetStars(CreateStar(), CreateStar(), CreateStar(), CreateStar(), CreateStar());
    }

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// Takes inventory IDs, with 0 for an empty slot. The leader is an inventory ID too, not the
    /// number of a slot.
    /// </summary>
    void Load(int star1, int star2, int star3, int star4, int leader) =>
        decks.ApplyDeck(
            "rank",
            new()
            {
                CharacterInvenId1 = star1,
                CharacterInvenId2 = star2,
                CharacterInvenId3 = star3,
                CharacterInvenId4 = star4,
                LeaderCharacter = leader,
            }
        );

    /// <summary>
    /// Creates the list anew on each call. Single throws for a star that is not in the list, so
    /// this works only for stars that the player owns.
    /// </summary>
    DeckListItem FindItem(int invenId) => decks.CreateDeckCharacterList().Single(item => item.InvenId == invenId);

    int[] Slots => [.. decks.GetDeck().Select(static slot => slot?.InvenId ?? 0)];

    [Theory]
    [InlineData(3, StatType.SlideNote, 2)]
    [InlineData(0, StatType.None, 0)]
    [InlineData(7, StatType.None, 0)]
    public void A_deck_is_loaded_from_the_reply_of_the_server(int leader, StatType type, int index)
    {
        // Star 99 is not owned, so her slot stays empty. Leader 3 is found in the third slot,
        // which has index 2. Leader 7 is in no slot, which gives the type None with index 0, so
        // the index alone does not tell whether the first slot leads.
        Load(1, 99, 3, 0, leader);
        var deck = decks.GetDeck();
        Assert.Equal(
            ("rank", type, index, false, false),
            (decks.Mode, deck.LeaderType, deck.LeaderIndex, deck.IsEmpty, deck.IsFull)
        );
        Assert.Equal([1, 0, 3, 0], Slots);
    }

    [Fact]
    public void The_first_star_becomes_the_leader_and_the_next_one_replaces_her()
    {
        decks.SetDeckCharacter(StatType.SlideNote, FindItem(3));
        decks.SetDeckCharacter(StatType.LongNote, FindItem(2));
        // The star in the slot for long notes comes second and does not take the lead, although
        // her slot is before that of the leader.
        Assert.True(decks.IsLeader(FindItem(3)));
        decks.SetDeckCharacter(StatType.FlickNote, FindItem(4));
        decks.SetLeader(StatType.FlickNote);
        // The next slot, for tap notes, is empty, so the star in the slot for long notes becomes the leader.
        decks.SetDeckCharacter(StatType.FlickNote, null);
        Assert.Equal(StatType.LongNote, decks.GetLeaderType());
        decks.SetDeckCharacter(StatType.LongNote, null);
        decks.SetDeckCharacter(StatType.SlideNote, null);
        Assert.Equal(StatType.None, decks.GetLeaderType());
        // None is not a slot, so the star is not placed anywhere.
        decks.SetDeckCharacter(StatType.None, FindItem(1));
        Assert.True(decks.GetDeck().IsEmpty);
    }

    [Fact]
    public void A_sold_star_is_removed_from_every_deck()
    {
        Load(1, 2, 3, 4, leader: 1);
        decks.ApplyPreset(
            new()
            {
                PresetList =
                [
                    new()
                    {
                        PresetId = 3,
                        PresetName = "Mine",
                        CharacterInvenId1 = 1,
                        CharacterInvenId4 = 5,
                        LeaderCharacter = 1,
                    },
                ],
            }
        );
        // A single call covers the current deck and the presets. In the deck, the lead passes to
        // the slot for long notes. In the preset, the two slots in the middle are empty, so it
        // passes on to the last one.
        decks.RemoveDeckCharacterIfExist(1);
        Assert.Equal([0, 2, 3, 4], Slots);
        var preset = decks.GetPresetData(3)!;
        // Preset 4 was not in the reply and has a default name with its own number.
        Assert.Equal(
            (StatType.LongNote, StatType.FlickNote, "Mine", "Deck 4"),
            (decks.GetLeaderType(), preset.LeaderType, preset.PresetName, decks.GetPresetData(4)!.PresetName)
        );
        Assert.Null(decks.GetPresetData(11));
    }

    /// <summary>
    /// For example, stars that are used up to improve others are not removed from the decks explicitly.
    /// </summary>
    [Fact]
    public void A_lost_star_leaves_an_empty_slot_and_the_next_one_leads()
    {
        Load(1, 2, 3, 4, leader: 1);
        // Fetched before the loss on purpose: this deck must no longer report itself as full
        // afterwards.
        var before = decks.GetDeck();
        decks.ApplyPreset(
            new()
            {
                PresetList =
                [
                    new()
                    {
                        PresetId = 3,
                        CharacterInvenId1 = 1,
                        CharacterInvenId4 = 5,
                        LeaderCharacter = 1,
                    },
                ],
            }
        );
        // The stars are removed from the inventory alone, and the deck manager has to notice it by
        // itself.
        fixture.Stars.RemoveCharacter(1);
        fixture.Stars.RemoveCharacter(2);
        Assert.Equal((StatType.SlideNote, true), (decks.GetLeaderType(), decks.IsLeader(FindItem(3))));
        Assert.Equal([0, 0, 3, 4], Slots);
        Assert.False(before.IsFull);
        // The stars are all of the same character, so this shows which slots are filled, not by
        // which star.
        Assert.Equal(
            [null, null, Vocal, Vocal],
            decks.GetUserDeckInfo().CharacterInfoList.Select(static star => star?.CharacterId)
        );
        Assert.Equal(StatType.FlickNote, decks.GetPresetData(3)!.LeaderType);

        // After that, the server sends empty slots, but still the previous leader.
        Load(0, 0, 3, 4, leader: 1);
        // Here the first star left takes the lead, unlike in the loading test, where the unknown
        // leader 7 leaves the deck without one.
        Assert.Equal(StatType.SlideNote, decks.GetLeaderType());
        Load(0, 0, 0, 0, leader: 1);
        Assert.Equal((StatType.None, true), (decks.GetLeaderType(), decks.GetDeck().IsEmpty));
    }

    [Fact]
    public void A_star_gets_a_bonus_on_stages_of_her_element()
    {
        Load(1, 0, 0, 0, leader: 1);
        Assert.Equal(1000, decks.GetNote(StatType.TapNote));
        decks.SetStateElement(ElementType.EL_VOCAL);
        // The star is a vocal one, so her 1000 grow by 15 percent to 1150. An empty slot stays at
        // 0 in spite of the bonus.
        Assert.Equal((1150, 0), (decks.GetNote(StatType.TapNote), decks.GetNote(StatType.LongNote)));
    }

    [Fact]
    public void A_script_can_use_its_own_deck()
    {
        Load(1, 0, 0, 0, leader: 1);
        // The array contains character IDs in the order of the slots, with 0 for an empty one. The
        // maximum level also means grade 6 and an awakened star.
        decks.SetDummyCharacter(
            [Vocal, 0, Vocal, Vocal],
            StatType.SlideNote,
            useOriginalDeck: false,
            useMaxLevel: true
        );
        var star = decks.CreateDummyDeck()[0]!.CharacterData!.UserCharacter;
        Assert.Equal(
            (6, 60, true, null, 2),
            (star.Grade, star.Level, star.IsAwaken, decks.CreateDummyDeck()[1], decks.CreateDummyDeck().LeaderIndex)
        );
        // The array needs an entry for each of the four slots, including the empty ones.
        Assert.Equal(
            "Character id array length should 4!!!",
            Assert
                .Throws<ArgumentException>(() =>
                    decks.SetDummyCharacter([1], StatType.None, useOriginalDeck: false, useMaxLevel: false)
                )
                .Message
        );
        decks.ClearDummyDeck();
        // Without a deck of the script, the method returns the loaded deck again.
        Assert.Equal(1, decks.CreateDummyDeck()[0]!.InvenId);
    }

    /// <summary>
    /// A star of grade 1 has a power of 2000, and 600 more if she leads. Leader 2 does not refer to
    /// the only star, so that bonus is missing. A grade that does not exist gives 0 instead of an
    /// exception.
    /// </summary>
    [Theory]
    [InlineData(1, 1, ElementType.EL_DANCE, 2600)]
    [InlineData(2, 1, ElementType.EL_DANCE, 2000)]
    [InlineData(1, 1, ElementType.EL_VOCAL, 2989)] // 2600 * 1.15, but 0.15 as a float is slightly lower.
    [InlineData(1, 99, ElementType.EL_VOCAL, 0)]
    public void The_power_of_a_deck_depends_on_leader_grade_and_element(
        int leader,
        int grade,
        ElementType song,
        int power
    ) =>
        Assert.Equal(
            power,
            decks.GetDeckPower(UserDeckInfo.FromUserCharacterData([CreateStar(grade: grade)], leader), song)
        );

    [Fact]
    public void Invalid_stars_in_the_decks_of_other_players_are_ignored()
    {
        // Only the third star has a known character. Leader 77 matches nobody, so her 2000 come
        // without the bonus for a leader.
        IUserCharacterBase?[] stars = [CreateStar(99_999), null, CreateStar()];
        Assert.Equal(
            (2000, 0),
            (decks.GetDeckPower(new(stars, 77), ElementType.EL_NONE), decks.GetDeckPower(null, ElementType.EL_NONE))
        );
        // The valid star keeps the third slot and does not move up.
        Assert.Equal(
            [null, null, Vocal, null],
            decks.CreateDummyDeck(stars, (StatType)77).Select(static slot => slot?.CharacterData?.CharacterBase?.Id)
        );
    }
}
