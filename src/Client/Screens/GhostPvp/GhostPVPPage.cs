using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A page of the duels. Its lists come from the server, and may come late.</summary>
public abstract class GhostPVPPage : SceneVL2Page
{
    readonly Label emptyLabel = Text("", Theme.FontSizes.Message, Theme.White(0xd8));

    protected GhostPVPSceneConfig ParentScreen => (GhostPVPSceneConfig)sceneConfig!;
    protected IUserGhostPVPMapper Duels => ParentScreen.Duels;

    /// <summary>What it says without rows.</summary>
    protected abstract string EmptyText { get; }

    /// <summary>When the screen opens, whether this page shows or not.</summary>
    public virtual void Load() { }

    protected override void Build() => Object.With(emptyLabel.At(0, -Theme.ContentTop));

    protected void UpdateEmptyText(bool hasRows) => emptyLabel.Text = hasRows ? "" : EmptyText.UiLocalize();

    protected void ShowMessage(string messageKey) =>
        ParentScreen.ShowPopup(() => NewCommonPopup.CreateOneEx(messageKey));
}
