using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A page of the duels. Its lists come from the server, and may come late.</summary>
public abstract class GhostPVPPage : SceneVL2Page
{
    readonly Label nothing = Text("", Theme.Text.Message, Theme.White(0xd8));

    protected GhostPVPSceneConfig Screen => (GhostPVPSceneConfig)sceneConfig!;
    protected IUserGhostPVPMapper Duels => Screen.Duels;

    /// <summary>What it says without rows.</summary>
    protected abstract string EmptyText { get; }

    /// <summary>When the screen opens, whether this page shows or not.</summary>
    public virtual void Load() { }

    protected override void Build() => Object.With(nothing.At(0, -Theme.ContentTop));

    protected void ShowWhether(bool hasRows) => nothing.Text = hasRows ? "" : EmptyText.UiLocalize();

    protected void Tell(string message) => Screen.Show(() => NewCommonPopup.CreateOneEx(message));
}
