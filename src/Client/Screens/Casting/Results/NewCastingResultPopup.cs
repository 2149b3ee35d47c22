namespace Velmora;

/// <summary>Lets each star who has come step on stage.</summary>
[LoadingBlockDefinition(typeof(NewCastingResultPopupLoadingBlock))]
public sealed partial class NewCastingResultPopup : DataPopup
{
    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() { }
}
