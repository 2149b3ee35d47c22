namespace Velmora;

/// <summary>Lets members of the staff go, for gold.</summary>
public sealed partial class StaffSellPopup : DataPopup
{
    Action? closed;

    /// <param name="closed">Told whenever it closes: the staff may have changed.</param>
    public static StaffSellPopup Create(Action? closed = null)
    {
        var popup = CreatePopup<StaffSellPopup>();
        popup.closed = closed;
        popup.Initialize(null);
        return popup;
    }

    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() => closed?.Invoke();
}
