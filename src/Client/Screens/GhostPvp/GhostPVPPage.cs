using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Page of the ghost PVP screen. Its list is requested from the server.</summary>
public abstract class GhostPVPPage : SceneVL2Page
{
    readonly Label emptyLabel = Text("", Theme.FontSizes.Message, Theme.White(0xd8));

    protected GhostPVPSceneConfig ParentScreen => (GhostPVPSceneConfig)sceneConfig!;
    protected IUserGhostPVPMapper Duels => ParentScreen.Duels;

    /// <summary>Key of the text that is shown if the list is empty.</summary>
    protected abstract string EmptyText { get; }

    /// <summary>Requests the list. Called when the screen opens, even if another page is visible.</summary>
    public virtual void Load() { }

    protected override void Build() => Object.With(emptyLabel.At(0, -Theme.ContentTop));

    protected void UpdateEmptyText(bool hasRows) => emptyLabel.Text = hasRows ? "" : EmptyText.UiLocalize();

    protected void ShowMessage(string messageKey) =>
        ParentScreen.ShowPopup(() => NewCommonPopup.CreateOneEx(messageKey));
}
