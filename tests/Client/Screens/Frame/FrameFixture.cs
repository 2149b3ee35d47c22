/*
 * Gives widget tests a player with fixed balances and connects the widgets to that player and the
 * tables. The constructor does this before any widget is shown; Show then attaches a component to
 * the current host's UI root and runs one frame.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Provides a player's account and the tables to widgets, without any scenes.</summary>
sealed class FrameFixture : IDisposable
{
    readonly PlayerFixture fixture = new();

    public FrameFixture()
    {
        DependencySetup.Connect(PlayerFixture.Tables, Player);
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

    public VL2UserManager Player => fixture.Player;
    public HeadlessWebUI UI => fixture.UI;

    public T Show<T>(T component)
        where T : Component
    {
        component.Object.Parent = GameHost.Current!.UiRoot;
        fixture.Advance();
        return component;
    }

    public void Advance(double seconds = 1.0 / 60) => fixture.Advance(seconds);

    /// <summary>Returns all visible texts of a component.</summary>
    public static string[] ReadTexts(Component component) =>
        [
            .. component
                .Object.FindAllInChildren<Label>()
                .Select(static label => label.Text)
                .Where(static text => text != ""),
        ];

    public void Dispose()
    {
        // Undoes the connection made in the constructor while the player still exists, and only
        // then releases the player.
        DependencySetup.Disconnect();
        fixture.Dispose();
    }
}
