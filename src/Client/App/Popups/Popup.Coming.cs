namespace Velmora;

partial class Popup
{
    /// <summary>For a popup that has no layout yet: its name, and a button to close it.</summary>
    protected void DressWithName()
    {
        var window = PopupCard("info", Title(GetType().Name));
        CloseButton(window).Then(Close);
        Dress(window);
    }
}
