/*
 * Wires widgets to one player with known balances, so that a part can be shown and read without
 * any scene. The constructor connects the tables and the player, Show hangs a part below the
 * current host's Ui and lets one pass run, and Dispose cuts the connection before it releases the
 * world.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>A player whose widgets find her and the tables, on a screen without scenes.</summary>
sealed class FrameWorld : IDisposable
{
    readonly PlayerWorld world = new();

    public FrameWorld()
    {
        GameWiring.Connect(PlayerWorld.Tables, Player);
        Player.User.SetUserAsset(
            new()
            {
                Gold = 1500,
                PrismPoint = 20,
                MaxStamina = 98,
                MaxPvpStamina = 5,
            }
        );
    }

    public VL2UserManager Player => world.Player;
    public HeadlessFront Front => world.Front;

    public T Show<T>(T part)
        where T : Component
    {
        part.Object.Parent = GameHost.Current!.Ui;
        world.Pass();
        return part;
    }

    public void Pass(double seconds = 1.0 / 60) => world.Pass(seconds);

    /// <summary>All that can be read on it.</summary>
    public static string[] Read(Component part) =>
        [.. part.Object.AllBelow<Label>().Select(static label => label.Text).Where(static text => text != "")];

    public void Dispose()
    {
        GameWiring.Disconnect();
        world.Dispose();
    }
}
