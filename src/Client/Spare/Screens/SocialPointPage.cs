using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Short list of mails, such as the friendship points of one day.</summary>
public sealed class SocialPointPage : Widget
{
    readonly Column mails = new() { Gap = Theme.ListGap, Pivot = Pivot.Top };
    readonly ScrollView view;

    public SocialPointPage(float width, float height)
    {
        SetSize(width, height);
        view = new ScrollView { Size = new(width, height) }.With(mails.At(0, height / 2));
        this.With(view);
    }

    /// <param name="received">Called with the ID of a mail after its contents were received.</param>
    public void OnPropertyChanged(IEnumerable<MailData> list, Action<int> received, Action<Popup> popupOpener)
    {
        mails.Object.DestroyAllChildren();
        foreach (var mail in list)
        {
            var node = new MailNode(Width, received, static () => { }, popupOpener);
            node.UpdateData(mail);
            mails.With(new Widget().Sized(Width, MailNode.Height).With(node));
        }
        view.ResetPosition();
    }
}
