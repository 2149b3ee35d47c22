/*
 * Checks how the fixture connects the managers of a player. xUnit creates a new instance of the
 * class for each test, so the fixture's constructor has wired a new player before a test starts.
 */
namespace Velmora.Tests;

public sealed class PlayerWiringTests : IDisposable
{
    readonly PlayerFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// The wiring already ran in the fixture's constructor, after the log was captured, so its
    /// messages can be searched here.
    /// </summary>
    [Fact]
    public void All_managers_find_their_tables_and_badges() =>
        Assert.DoesNotContain(
            fixture.LogMessages,
            static line =>
                line.Contains("badges has no node", StringComparison.Ordinal)
                || line.Contains("Already contains", StringComparison.Ordinal)
        );

    [Fact]
    public void After_a_reset_the_managers_use_each_other_and_not_the_previous_ones()
    {
        var player = fixture.Player;
        player.CharacterManager.SetCharacterList([StarFixture.CreateStar(id: 1)]);
        Assert.Single(player.DeckManager.CreateDeckCharacterList());

        player.ResetAll();
        PlayerDependencySetup.Connect(player, PlayerFixture.Tables);
        Assert.Empty(player.DeckManager.CreateDeckCharacterList());
        player.User.SetUserAsset(new() { Guid = 77 });
        player.CharacterManager.SetCharacterList([StarFixture.CreateStar(id: 1)]);
        // The 77 comes from the new user and the entry from the new character list, so both were
        // reconnected.
        Assert.Equal(77, player.DeckManager.CreateDeckCharacterList().Single().Guid);
    }

    [Fact]
    public void A_notification_is_scheduled_in_the_background_and_canceled_in_the_foreground()
    {
        fixture.Player.User.SetUserAsset(new() { MaxStamina = 50 });
        // With 49 of 50 one point is missing, so the push is due after the 100 seconds of
        // RemainTime.
        fixture.Player.User.SetUserStamina(new() { Stamina = 49, RemainTime = 100 });
        fixture.UI.Pause();
        Assert.Equal(
            [(100, (100, "Your stamina is full. Let's play!"))],
            fixture.UI.Pushes.Select(static push => (push.Key, push.Value))
        );
        fixture.UI.Resume();
        Assert.Empty(fixture.UI.Pushes);
    }
}
