/*
 * Gives one player three copies of the same star and checks what small widgets show for them. Copy
 * 1 is the main star, copy 2 is in the "tour" deck, and copy 3 is neither. The card tests change
 * the stored record through GetRecord first and then call CreateCard, which builds a slot from the
 * player's managers and returns the card inside it. The other tests put a component under the
 * scene root, feed it values and read its labels. xUnit creates an instance of the class for each
 * case, so each one starts with its own fixture.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The cards in lists of stars, and other small widgets that show a star.</summary>
public sealed class StarCellTests : IDisposable
{
    const int Wren = 107;

    readonly PlayerFixture fixture = new();
    readonly VL2UserManager player;

    public StarCellTests()
    {
        player = fixture.Player;
        player.CharacterManager.SetCharacterList([
            .. Enumerable
                .Range(1, 3)
                .Select(static invenId => new UserCharacter
                {
                    CharacterInvenId = invenId,
                    CharacterId = Wren,
                    Grade = 4,
                    Level = 7,
                    CostumeId = 1,
                }),
        ]);
        player.User.SetRepresentativeCharacterInvenId(1);
        player.DeckManager.ApplyDeck("tour", new() { CharacterInvenId1 = 2, LeaderCharacter = 1 });
    }

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// Returns the stored record itself, so a change made here shows up in cards that are created
    /// afterwards. The star must exist: an unknown ID ends in a NullReferenceException.
    /// </summary>
    UserCharacter GetRecord(int invenId) =>
        (UserCharacter)player.CharacterManager.GetCharacterDataByInvenId(invenId)!.UserCharacter;

    /// <summary>Creates the card of a star as a list shows it.</summary>
    StarCard CreateCard(ReuseCharacterSlot.SlotType type, int invenId, Action<ReuseCharacterSlotData>? configure = null)
    {
        var data = new ReuseCharacterSlotData
        {
            SlotState = ReuseCharacterSlot.SlotState.Normal,
            VisibleValue = ReuseCharacterSlot.VisibleValueType.Level,
            CharacterData = player.CharacterManager.GetCharacterDataByInvenId(invenId),
            UserStatusMapper = player.User,
            DeckMapper = player.DeckManager,
        };
        // Runs after the defaults are set and before the slot reads the data, so a test can
        // override any of them.
        configure?.Invoke(data);
        var slot = ReuseCharacterSlot.CreateInstance(type);
        SceneObject.Root.With(slot);
        slot.SetData(data);
        return slot.Object.FindInChildren<StarCard>()!;
    }

    /// <summary>
    /// A card shows only one icon. If the player changes a deck, it matters most which stars are already in it.
    /// </summary>
    [Theory]
    [InlineData(ReuseCharacterSlot.SlotType.WaitingRoom, 1, false, StarState.Main)]
    [InlineData(ReuseCharacterSlot.SlotType.WaitingRoom, 1, true, StarState.Selected)]
    [InlineData(ReuseCharacterSlot.SlotType.WaitingRoom, 2, false, StarState.Locked)]
    [InlineData(ReuseCharacterSlot.SlotType.DeckChange, 2, false, StarState.InDeck)]
    [InlineData(ReuseCharacterSlot.SlotType.DeckChange, 3, false, StarState.Locked)]
    public void A_card_shows_the_most_important_state(
        ReuseCharacterSlot.SlotType type,
        int invenId,
        bool isSelected,
        StarState state
    )
    {
        // Each case locks the star, so the expected value tells what outranks the lock. Copy 1
        // shows Main, or Selected once it is checked. Copy 2 shows InDeck only while a deck is
        // changed, and in the waiting room the lock wins.
        GetRecord(invenId).IsLocked = true;
        Assert.Equal(state, CreateCard(type, invenId, data => data.Check = isSelected).State);
    }

    /// <summary>
    /// Both times are seconds relative to now. With -3600 and 3600 the lesson is half over and one
    /// hour remains, hence "01:00:00". With -7200 and -3600 it has ended. A null start stores a
    /// text that is no date, and then no overlay appears.
    /// </summary>
    [Theory]
    [InlineData(-3600, 3600, CardOverlay.Away, "01:00:00")]
    [InlineData(-7200, -3600, CardOverlay.Away, "Done!")]
    [InlineData(3600, -3600, CardOverlay.None, "")] // The end lies before the start.
    [InlineData(null, 3600, CardOverlay.None, "")]
    public void A_card_shows_the_remaining_time_of_a_lesson(int? start, int end, CardOverlay overlay, string text)
    {
        var now = ServerTimeHelper.GetTime();
        GetRecord(3).StaffTrainingStartDate = start is { } seconds
            ? now.AddSeconds(seconds).FormatDateTime()
            : "invalid";
        GetRecord(3).StaffTrainingEndDate = now.AddSeconds(end).FormatDateTime();
        var card = CreateCard(ReuseCharacterSlot.SlotType.WaitingRoom, 3, static data => data.ScheduleCheck = true);
        Assert.Equal(overlay, card.Overlay);
        // Cases without an overlay have no text to look for, so only the overlay is compared.
        if (text != "")
            Assert.Contains(card.Object.FindAllInChildren<Label>(), label => label.Text == text);
    }

    /// <summary>
    /// Null stands for a hidden label. Super boosts replace the normal number instead of adding to
    /// it: 5 and 2 give "S2". Without normal boosts nothing is shown, even with 2 super boosts.
    /// </summary>
    [Theory]
    [InlineData(0, 0, null), InlineData(0, 2, null), InlineData(3, 0, "+3"), InlineData(5, 2, "S2")]
    public void The_number_of_boosts_is_shown(int boosts, int superBoosts, string? text)
    {
        var label = new Label();
        SceneObject.Root.With(label);
        var component = label.Object.Add<StarStatUpLevelComponent>();
        component.StatUpLevelLabel = label;
        component.UpdateUI(new UserCharacter { StatUpLevel = boosts, SuperStatUpLevel = superBoosts });
        // A hidden label may still hold text, so its text counts only while its object is active.
        Assert.Equal(text, label.Object.Active ? label.Text : null);
    }

    /// <summary>
    /// Helpers are not good at any kind of notes, so no value is shown for them. For a slot of the deck, 0 is shown,
    /// too.
    /// </summary>
    [Fact]
    public void Helpers_show_no_note_value()
    {
        const int helper = 901;
        var component = new StarStatComponent(400, 96);
        SceneObject.Root.With(component);
        component.UpdateUI(PlayerFixture.Tables.CharacterManager.GetCharacterBase(helper)!);
        Assert.Equal("Support", GetText());
        component.UpdateNoteType(StatType.FlickNote);
        component.UpdateNoteValue(0);
        Assert.Equal("Flick 0", GetText());
        // The same component is used again, which also proves that the star's own type and value
        // replace "Flick 0".
        component.UpdateUI(player.CharacterManager.GetCharacterDataByInvenId(1)!);
        Assert.Equal("Tap 1,166", GetText());

        // Joins the text of all labels found, so an additional label would make the comparisons
        // fail, too.
        string GetText() =>
            string.Join(' ', component.Object.FindAllInChildren<Label>().Select(static label => label.Text));
    }

    [Fact]
    public void A_click_on_a_costume_skill_shows_its_description_for_a_while()
    {
        var frame = new CostumeSkillFrame(500);
        SceneObject.Root.With(frame);
        // This costume hides the frame, while the next one shows it. The label is therefore looked
        // up only after the second update.
        frame.UpdateUI(PlayerFixture.Tables.CostumeManager.GetCostume(1));
        Assert.False(frame.Object.Active);
        frame.UpdateUI(PlayerFixture.Tables.CostumeManager.GetCostume(101));
        var label = frame.Object.FindAllInChildren<Label>()[^1];
        string initialText = label.Text;
        frame.Object.Get<Trigger>()!.Click();
        Advance(2);
        string description = label.Text;
        Advance(2);
        // Compares three results at once: the description differed from the first text, the first
        // text is back about four seconds after the click, and the label is fully opaque again.
        Assert.Equal((true, initialText, 255), (description != initialText, label.Text, (int)label.Color.Alpha));

        void Advance(double seconds)
        {
            // Passes the time in small steps, about 40 for two seconds, so that timers and fades
            // run as over many frames and not in one jump.
            for (double passed = 0; passed < seconds; passed += 0.05)
                fixture.Advance(0.05);
        }
    }
}
