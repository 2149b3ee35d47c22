namespace Velmora.Tests;

public sealed class PlayerWiringTests : IDisposable
{
    readonly PlayerWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void All_managers_find_their_tables_and_their_badges() =>
        Assert.DoesNotContain(
            world.Logged,
            static line =>
                line.Contains("badges has no node", StringComparison.Ordinal)
                || line.Contains("Already contains", StringComparison.Ordinal)
        );

    [Fact]
    public void After_a_reset_managers_know_each_other_and_not_those_of_before()
    {
        var player = world.Player;
        player.CharacterManager.SetCharacterList([StarWorld.Star(id: 1)]);
        Assert.Single(player.DeckManager.CreateDeckCharacterList());

        player.ResetAll();
        PlayerWiring.Wire(player, PlayerWorld.Tables);
        Assert.Empty(player.DeckManager.CreateDeckCharacterList());
        player.User.SetUserAsset(new() { Guid = 77 });
        player.CharacterManager.SetCharacterList([StarWorld.Star(id: 1)]);
        Assert.Equal(77, player.DeckManager.CreateDeckCharacterList().Single().Guid);
    }

    [Fact]
    public void The_game_goes_to_sleep_with_a_notice_and_takes_it_back()
    {
        world.Player.User.SetUserAsset(new() { MaxStamina = 50 });
        world.Player.User.SetUserStamina(new() { Stamina = 49, RemainTime = 100 });
        world.Front.Pause();
        Assert.Equal(
            [(100, (100, "Your stamina is full. Let's play!"))],
            world.Front.Pushes.Select(static push => (push.Key, push.Value))
        );
        world.Front.Resume();
        Assert.Empty(world.Front.Pushes);
    }
}
