namespace Velmora;

/// <summary>Trades tickets for action points.</summary>
public sealed class ActionPointExchangePopup : DataPopup
{
    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() { }
}
