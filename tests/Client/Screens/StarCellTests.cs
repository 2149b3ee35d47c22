using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What lists and small widgets say of a star.</summary>
public sealed class StarCellTests : IDisposable
{
    const int Wren = 107;

    readonly PlayerWorld world = new();
    readonly VL2UserManager player;

    public StarCellTests()
    {
        player = world.Player;
        player.CharacterManager.SetCharacterList([
            .. Enumerable
                .Range(1, 3)
                .Select(static number => new UserCharacter
                {
                    CharacterInvenId = number,
                    CharacterId = Wren,
                    Grade = 4,
                    Level = 7,
                    CostumeId = 1,
                }),
        ]);
        player.User.SetRepresentativeCharacterInvenId(1);
        player.DeckManager.ApplyDeck("tour", new() { CharacterInvenId1 = 2, LeaderCharacter = 1 });
    }

    public void Dispose() => world.Dispose();

    UserCharacter Record(int number) =>
        (UserCharacter)player.CharacterManager.GetCharacterDataByInvenId(number)!.UserCharacter;

    StarCard Draw(ReuseCharacterSlot.SlotType type, int number, Action<ReuseCharacterSlotData>? change = null)
    {
        var data = new ReuseCharacterSlotData
        {
            SlotState = ReuseCharacterSlot.SlotState.Normal,
            VisibleValue = ReuseCharacterSlot.VisibleValueType.Level,
            CharacterData = player.CharacterManager.GetCharacterDataByInvenId(number),
            UserStatusMapper = player.User,
            DeckMapper = player.DeckManager,
        };
        change?.Invoke(data);
        var slot = ReuseCharacterSlot.CreateInstance(type);
        SceneObject.Root.With(slot);
        slot.SetData(data);
        return slot.Object.Below<StarCard>()!;
    }

    /// <summary>There is room for one mark: who chooses for a deck wants to know first who is in it.</summary>
    [Theory]
    [InlineData(ReuseCharacterSlot.SlotType.WaitingRoom, 1, false, StarState.Main)]
    [InlineData(ReuseCharacterSlot.SlotType.WaitingRoom, 1, true, StarState.Picked)]
    [InlineData(ReuseCharacterSlot.SlotType.WaitingRoom, 2, false, StarState.Locked)]
    [InlineData(ReuseCharacterSlot.SlotType.DeckChange, 2, false, StarState.InDeck)]
    [InlineData(ReuseCharacterSlot.SlotType.DeckChange, 3, false, StarState.Locked)]
    public void TheMostImportantMarkIsShown(ReuseCharacterSlot.SlotType type, int number, bool isPicked, StarState mark)
    {
        Record(number).IsLocked = true;
        Assert.Equal(mark, Draw(type, number, data => data.Check = isPicked).State);
    }

    [Theory]
    [InlineData(-3600, 3600, CardVeil.Away, "01:00:00")]
    [InlineData(-7200, -3600, CardVeil.Away, "Done!")]
    [InlineData(3600, -3600, CardVeil.None, "")] // it ends before it begins
    [InlineData(null, 3600, CardVeil.None, "")]
    public void LessonsCountDown(int? start, int end, CardVeil veil, string words)
    {
        var now = ServerTimeHelper.GetTime();
        Record(3).StaffTrainingStartDate = start is { } from ? now.AddSeconds(from).ToDateDigits() : "soon";
        Record(3).StaffTrainingEndDate = now.AddSeconds(end).ToDateDigits();
        var card = Draw(ReuseCharacterSlot.SlotType.WaitingRoom, 3, static data => data.ScheduleCheck = true);
        Assert.Equal(veil, card.Veil);
        if (words != "")
            Assert.Contains(card.Object.AllBelow<Label>(), label => label.Text == words);
    }

    [Theory]
    [InlineData(0, 0, null), InlineData(0, 2, null), InlineData(3, 0, "+3"), InlineData(5, 2, "S2")]
    public void BoostsAreCounted(int boosts, int superBoosts, string? words)
    {
        var label = new Label();
        SceneObject.Root.With(label);
        var mark = label.Object.Add<StarStatUpLevelComponent>();
        mark.StatUpLevelLabel = label;
        mark.UpdateUI(new UserCharacter { StatUpLevel = boosts, SuperStatUpLevel = superBoosts });
        Assert.Equal(words, label.Object.Active ? label.Text : null);
    }

    /// <summary>Helpers have no notes. What a place of the deck is worth is told also when it is nothing.</summary>
    [Fact]
    public void NotesWorthNothingAreNotTold()
    {
        var notes = new StarStatComponent(400, 96);
        SceneObject.Root.With(notes);
        notes.UpdateUI(PlayerWorld.Tables.CharacterManager.GetCharacterBase(901)!);
        Assert.Equal("Support", Words());
        notes.UpdateNoteType(StatType.FlickNote);
        notes.UpdateNoteValue(0);
        Assert.Equal("Flick 0", Words());
        notes.UpdateUI(player.CharacterManager.GetCharacterDataByInvenId(1)!);
        Assert.Equal("Tap 1,166", Words());

        string Words() => string.Join(' ', notes.Object.AllBelow<Label>().Select(static label => label.Text));
    }

    [Fact]
    public void ACostumeTellsWhatItAddsForAWhile()
    {
        var frame = new CostumeSkillFrame(500);
        SceneObject.Root.With(frame);
        frame.UpdateUI(PlayerWorld.Tables.CostumeManager.GetCostume(1));
        Assert.False(frame.Object.Active);
        frame.UpdateUI(PlayerWorld.Tables.CostumeManager.GetCostume(101));
        var words = frame.Object.AllBelow<Label>()[^1];
        string usual = words.Text;
        frame.Object.Get<Trigger>()!.Click();
        Wait(2);
        string told = words.Text;
        Wait(2);
        Assert.Equal((true, usual, 255), (told != usual, words.Text, (int)words.Color.Alpha));

        void Wait(double seconds)
        {
            for (double passed = 0; passed < seconds; passed += 0.05)
                world.Pass(0.05);
        }
    }
}
