using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>What a top bar can show at its right.</summary>
public enum TopPart
{
    // What the player owns.
    Stamina, PvpStamina, ActionPoint, Gold, Prism, PeakPoint, SuperCastingTicket, NormalCastingTicket,

    // Passes that run, her star, and what was said last.
    Boosts, RepresentativeCharacter, Chat,

    // Short ways.
    ActionPointShop, WaitingRoom, Casting, MusicShop, Help, InBox, Setting, Home,
}

/// <summary>The bar over a screen: the way back, where the player is, and at the right what she owns and where she can go, in the order of its parts.</summary>
/// <example><code>new TopFrameComponent("SCENE_QUICKPLAY", TopPart.Stamina, TopPart.Gold, TopPart.Prism)</code></example>
/// <param name="title">The key of a UI string.</param>
public sealed partial class TopFrameComponent(string title, params TopPart[] parts) : Component
{
    public bool Has(TopPart part) => parts.Contains(part);

    /// <summary>The way back, as the back key leads it.</summary>
    public static void OnClickBack() => (SceneManager.GetCurrentScene() as SceneHost)?.OnEvent(Scene.EVENT_BACK);

    protected override void Build() => Object.With(TopBar(RoundButton("back").Then(OnClickBack), title.UiLocalize()));
}
